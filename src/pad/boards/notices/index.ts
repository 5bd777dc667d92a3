/** The questions and notices about boards and folders. Those with a function are shown by it. */
export { BoardDeletedModal } from './board-deleted-modal';
export { BoardNoAccessModal } from './board-no-access-modal';
export { confirmUpload } from './confirm-upload';
export { confirmDeletion, DeleteCanvasModal } from './delete-canvas-modal';
export { DeleteFolderModal } from './delete-folder-modal';
export { confirmMove, MoveCanvasConfirmModal } from './move-canvas-confirm-modal';
export { NoEditPermissionModal, showNoEditPermission } from './no-edit-permission-modal';
export { confirmShareRemoval, ShareRemoveModal } from './share-remove-modal';
