export { FastModal } from './fast-modal';
export {
  type FastModalHandle,
  showDialog,
  showFastModal,
} from './fast-modal-box';
export { FastModalProvider } from './fast-modal-provider';
export { ModalScope } from './modal-scope';
export { hideModals, showModal } from './modal-stack';
