/*
 * Builds the actions that open, fill and close dialogs, and those that hold the lists shown when a
 * canvas is created. Dialogs without further data are plain switches from `flag`; the others send
 * `visible` together with what the dialog needs. Some payloads carry a callback, through which the
 * dialog's result gets back to whoever opened it. Such actions hold functions and so can't be
 * serialised as they are.
 */
import type { BoardInfo } from '../../../model/boards/board-info';
import type { DriveSource } from '../../../model/boards/sources';
import type { ChannelInfo } from '../../../model/channels/channel-info';
import type { RecentCreateOptionList } from '../../../model/create-canvas/recent-options';
import type { TemplateTag } from '../../../model/create-canvas/template-sections';
import type { ProfileModes, TipModes } from '../../vocabulary/home';
import type { VersionStatues } from '../../vocabulary/session';
import { action } from '../action';
import type { ActionCallback } from '../callback';
import { flag } from './flag';

/** What the folder name dialog is asked for. */
export type NameFolderRequest =
  { type: 'create'; teamId?: string } | { type: 'update'; channel: ChannelInfo; teamId?: string };

/**
 * The request comes back along with the name, so one callback can serve both cases. It has to
 * check `type` first, because `channel` exists for 'update' only.
 */
export type NameFolderCallback = (request: NameFolderRequest, name: string) => void;

/** Receives the token with which the drive may be used. */
export type DriveAuthCallback = ActionCallback<string>;

/** The sections of the public templates, as the service sends them. */
export interface PublicTemplateTags {
  tags: TemplateTag[];
}

/** An action replaces its dialog's record whole, so hiding a dialog clears the rest. */
export const dialogs = {
  showShareBoard: flag('UI_SHOW_SHARE_BOARD'),
  showLogin: flag('UI_SHOW_LOGIN'),
  sagaShowLogin: flag('SAGA_UI_SHOW_LOGIN'),
  setLoginModalVisible: flag('UI_SET_LOGIN_MODAL_VISIBLE'),
  setJoinModalVisible: flag('UI_SET_JOIN_MODAL_VISIBLE'),
  setTeamModalVisible: flag('UI_SET_TEAM_MODAL_VISIBLE'),
  setSettingModalVisible: flag('UI_SET_SETTING_MODAL_VISIBLE'),
  setCanvasSettingModalVisible: flag('UI_SET_CANVAS_SETTING_MODAL_VISIBLE'),
  setUserProfileModalVisible: flag('UI_SET_USER_PROFILE_MODAL_VISIBLE'),
  setImportModalVisible: flag('UI_SET_IMPORT_MODAL_VISIBLE'),
  setProfileVisible: flag('UI_SET_PROFILE_VISIBLE'),
  setProfileMode: (mode: ProfileModes) => action('UI_SET_PROFILE_MODE', { mode }),
  setTipVisible: flag('UI_SET_TIP_VISIBLE'),
  setTipMode: (mode: TipModes) => action('UI_SET_TIP_MODE', { mode }),
  // Both arguments are required, so a caller who just wants to hide the dialog must still state
  // the status.
  updateVersionState: (showModal: boolean, status: VersionStatues) =>
    action('UI_UPDATE_VERSION_STATE', { showModal, status }),

  /** `cb` goes on with what the user was about to do. */
  setConfirmDiscardVisible: (visible: boolean, cb?: () => void) =>
    action('CONFIRM_DISCARD_VISIBLE', { visible, cb }),
  // The optional arguments let a caller close with `setNameFolderModal(false)`, which sends
  // `nameFolderObj` and `callback` as undefined. The compiler also accepts `true` without them, so
  // whoever opens the dialog has to remember to pass both.
  setNameFolderModal: (
    visible: boolean,
    nameFolderObj?: NameFolderRequest,
    callback?: NameFolderCallback,
  ) => action('SET_NAME_FOLDER_MODAL', { visible, nameFolderObj, callback }),
  setDeleteFolderModal: (visible: boolean, folder?: ChannelInfo) =>
    action('SET_DELETE_FOLDER_MODAL', { visible, folder }),
  setNameBoardModal: (visible: boolean, board?: BoardInfo) =>
    action('SET_NAME_BOARD_MODAL', { visible, board }),
  setNameUserModal: (visible: boolean) => action('SET_NAME_USER_MODAL', { visible }),
  setMoveBoardsModal: (visible: boolean) => action('SET_MOVE_BOARDS_MODAL', { visible }),
  // The last two arguments are optional for the sake of hiding; a caller who leaves out `callback`
  // when showing the dialog will not receive the token through it.
  setNetDriveAuthModalInfo: (
    visible: boolean,
    provider?: DriveSource,
    oAuthUrl?: string,
    callback?: DriveAuthCallback,
  ) => action('SET_NET_DRIVE_AUTH_MODAL_INFO', { visible, provider, oAuthUrl, callback }),
  // Has the same payload as the action above under a type of its own. Nothing here turns one into
  // the other, so a new argument has to be added to both.
  sagaSetNetDriveAuthModalInfo: (
    visible: boolean,
    provider?: DriveSource,
    oAuthUrl?: string,
    callback?: DriveAuthCallback,
  ) => action('SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO', { visible, provider, oAuthUrl, callback }),
  setDisconnectAppConfirmModal: (visible: boolean, provider?: DriveSource) =>
    action('SET_DISCONNECT_APP_CONFIRM_MODAL', { visible, provider }),

  setNewCanvasModal: flag('UI_SET_NEW_CANVAS_MODAL_VISIBLE'),
  setSkipCreateCanvasModal: flag('UI_SET_SKIP_CREATE_CANVAS_MODAL'),
  // Each call has to repeat what should stay. After `(true, 'a', true)`, a call with `(true, 'b')`
  // sends `allowSwitch` as undefined and doesn't keep the earlier true.
  setTemplatePreviewModal: (visible: boolean, focusTemplateId?: string, allowSwitch?: boolean) =>
    action('SET_TEMPLATE_PREVIEW_MODAL', { visible, focusTemplateId, allowSwitch }),
  setRecentCreateOptionList: (optionList: RecentCreateOptionList | null) =>
    action('SET_RECENT_CREATE_OPTION_LIST', { optionList }),
  // Takes the service's object with its `tags` inside, not a bare array. Null stands for having no
  // list.
  setPublicTemplateTagList: (tagList: PublicTemplateTags | null) =>
    action('SET_PUBLIC_TEMPLATE_TAG_LIST', { tagList }),
};
