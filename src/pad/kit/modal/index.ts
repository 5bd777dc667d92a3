export { EscapeKey, ModalScope } from '#common/kit';
export { FastModal } from './fast-modal';
export {
  type FastModalHandle,
  showDialog,
  showFastModal,
} from './fast-modal-box';
export { FastModalProvider } from './fast-modal-provider';
export { hideModals, showModal } from './modal-stack';
