/*
 * Mounts the dialogs for accounts, boards, signing in and updates side by side, once for the whole
 * interface. They take no props here, so what one of them shows has to come from elsewhere, such
 * as the state. The root puts them beside the screen rather than in it, so they stay mounted when
 * the sign-in screen gives way to the canvas.
 */
import { DisconnectAppConfirmModal } from '../account/profile/disconnect-app-confirm-modal';
import { HomeProfileModal } from '../account/profile/home-profile-modal';
import { NameUserModal } from '../account/profile/name-user-modal';
import { HomeSettingModal } from '../account/settings/home-setting-modal';
import { NewCanvasModal } from '../boards/create/new-canvas-modal';
import { InsertModal } from '../boards/import/insert-modal';
import { JoinModal } from '../boards/join/join-modal';
import { MoveBoardsModal } from '../boards/move/move-boards-modal';
import { NameBoardModal } from '../boards/names/name-board-modal';
import { NameFolderModal } from '../boards/names/name-folder-modal';
import { BoardDeletedModal, BoardNoAccessModal, DeleteFolderModal } from '../boards/notices';
import { TemplatePreviewModal } from '../boards/preview/template-preview-modal';
import { CanvasSettingModal } from '../boards/settings/canvas-setting-modal';
import { UnsavedBoardModal } from '../boards/sources/unsaved-board-modal';
import { FastModalProvider } from '../kit';
import { LoginModal } from '../sign-in/dialog';
import { UpdateAlertModal } from './update-alert';

/** The dialogs that the state opens, from wherever. Those opened later lie above the earlier ones. */
export function ModalContainer() {
  // A fragment adds no view of its own that could lie over the screen. While the root waits for
  // texts or the launch link, none of this is mounted.
  return (
    <>
      <BoardDeletedModal />
      <LoginModal />
      <JoinModal />
      <HomeSettingModal />
      <CanvasSettingModal />
      <HomeProfileModal />
      <NameUserModal />
      <DisconnectAppConfirmModal />
      <UnsavedBoardModal />
      <MoveBoardsModal />
      <NameFolderModal />
      <NameBoardModal />
      <DeleteFolderModal />
      <InsertModal />
      <NewCanvasModal />
      <TemplatePreviewModal />
      <UpdateAlertModal />
      <BoardNoAccessModal />
      <FastModalProvider />
    </>
  );
}
