export { FastModal, type FastModalProps } from './fast-modal';
export {
  type FastModalConfig,
  type FastModalContent,
  type FastModalHandle,
  showDialog,
  showFastModal,
} from './fast-modal-box';
export { FastModalProvider } from './fast-modal-provider';
export { hideModals, type ModalBinding, type ModalRequest, showModal } from './modal-stack';
