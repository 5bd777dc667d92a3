/*
 * Defines the shape of the interface state and the values it starts with. The on-off switches are
 * written once, as an object of defaults, and both their names and their place in UiState are
 * derived from it. The remaining fields are declared in UiState and must get a value in
 * initialUiState, or the code doesn't compile. The same initial object is the start of the slice
 * and the base to which signing out returns.
 */
import type { BoardInfo } from '../../../model/boards/board-info';
import type { DriveSource } from '../../../model/boards/sources';
import type { PendingViewTypes } from '../../../model/canvas-modes';
import type { ChannelInfo } from '../../../model/channels/channel-info';
import type { RecentCreateOptionList } from '../../../model/create-canvas/recent-options';
import { Rect } from '../../../model/geometry/rect';
import type { Avatar } from '../../../model/guests/avatar';
import { ColorFormats, ToolbarPositions, ViewTypes } from '../../../model/interface-options';
import type {
  DriveAuthCallback,
  NameFolderCallback,
  NameFolderRequest,
  PublicTemplateTags,
  SafeArea,
} from '../../actions';
import * as words from '../../vocabulary';

/**
 * The one list of switches. An entry added here becomes a UiFlag and a boolean field of UiState by
 * itself, and starts with the value given; it still needs a case in the slice before an action can
 * change it. Only plain booleans belong here, because UiState declares every one of these names as
 * boolean.
 */
const initialFlags = {
  alsoAddFrame: true,
  applePencil: false,
  attachmentsLoaded: false,
  boardEditable: false,
  boardFullScreen: true,
  boardsGridEditable: false,
  boardsGridExpanded: false,
  canRedo: false,
  canUndo: false,
  canvasSettingModalVisible: false,
  channelListVisible: true,
  cleanMode: false,
  deleteRectVisible: false,
  exportingPDF: false,
  homeFloatingSidePanelVisible: false,
  homeVisible: true,
  imagePickerVisible: false,
  importModalVisible: false,
  innerPageEditMode: false,
  isCanvasReady: false,
  isDarkMode: false,
  isDevelopmentMode: false,
  isLocalCacheReady: false,
  isMultiWindow: false,
  isProfileVisible: false,
  isSettingsLabCallAllToMeEnabled: true,
  isSettingsLabCreateCanvasModalEnabled: true,
  isSettingsLabLandingViewEnabled: true,
  isSettingsLabLayerEnabled: true,
  isSettingsLabNewToolbarEnabled: true,
  isSettingsLabPaintingModeEnabled: false,
  isSettingsLabPresentationViewEnabled: true,
  isTemporaryBoard: false,
  isTyping: false,
  isZoomConnected: false,
  joinModalVisible: false,
  loading: false,
  loginModalVisible: false,
  loginPending: false,
  miniLayerManagerVisible: false,
  newCanvasModalVisible: false,
  presentationIdle: false,
  presentationOn: false,
  resolvedThreadVisible: false,
  settingModalVisible: false,
  showLaser: false,
  showLogin: false,
  showRequestBoardPermission: false,
  showShareBoard: false,
  showTopBar: true,
  sidebarContainerVisible: false,
  sidePanelVisible: false,
  skipCreateCanvasModal: false,
  teamModalVisible: false,
  tipVisible: false,
  userProfileModalVisible: false,
  viewportIsFitted: false,
  zoomLevelControlExpanded: false,
};

/**
 * Derived from the defaults, so the names can't drift apart from the values.
 */
export type UiFlag = keyof typeof initialFlags;

/**
 * Where a pop-up menu opens. The coordinates are optional, so that a menu can be closed without
 * giving a position.
 */
interface Place {
  visible: boolean;
  x?: number;
  y?: number;
}

/**
 * Grouped as the cases of the slice are: home, canvas, dialogs, then settings and surroundings.
 * The switches come in through Record and aren't repeated below.
 */
export interface UiState extends Record<UiFlag, boolean> {
  boardsSorting: words.BoardsSortings;
  boardGroup: words.BoardGroups;
  templateBoardGroup: words.TemplateBoardGroups;
  sidebarMode: words.SidebarModes;
  /**
   * The default view, written by SET_DEFAULT_CANVAS_VIEW.
   */
  viewType: ViewTypes;
  /** Where to go once teams, boards and pages have arrived; empty for anywhere. */
  landingTeamId: string;
  landingChannelId: string;
  landingBoardId: string;
  landingPageId: string;

  /**
   * The board itself, or null for none. The flag isTemporaryBoard is set by another action, and
   * setting one doesn't update the other.
   */
  temporaryBoard: BoardInfo | null;
  /**
   * Never null; an empty rectangle stands for none, and deleteRectVisible says whether it shows.
   */
  deleteRect: Rect;
  sidePanelMode: words.SidePanelModes;
  sidePanelPosition: words.SidePanelPositions;
  /** The view that the user is choosing on the canvas; empty for none. */
  pendingViewType: PendingViewTypes | '';
  /**
   * Null for no target. Replaced only when the numbers differ.
   */
  submenuTargetRect: Rect | null;
  syncStatus: words.SyncStatuses;
  /**
   * A free string, unlike syncStatus, so the compiler doesn't check its values.
   */
  driveSyncState: string;

  profileMode: words.ProfileModes;
  tipMode: words.TipModes;
  versionState: { showModal: boolean; status: words.VersionStatues };
  /**
   * In this and the following dialog records everything but visible is optional, because a closed
   * dialog has no subject. Code that reads the details must allow for undefined even while visible
   * is true.
   */
  confirmDiscardModal: { visible: boolean; cb?: () => void };
  nameFolderInfo: {
    visible: boolean;
    nameFolderObj?: NameFolderRequest;
    callback?: NameFolderCallback;
  };
  deleteFolderModalInfo: { visible: boolean; folder?: ChannelInfo };
  nameBoardModalInfo: { visible: boolean; board?: BoardInfo };
  nameUserModalInfo: { visible: boolean };
  moveBoardsModalInfo: { visible: boolean };
  netDriveAuthModalInfo: {
    visible: boolean;
    provider?: DriveSource;
    oAuthUrl?: string;
    callback?: DriveAuthCallback;
  };
  disconnectAppConfirmModalInfo: { visible: boolean; provider?: DriveSource };
  templatePreviewModalInfo: { visible: boolean; focusTemplateId?: string; allowSwitch?: boolean };
  /**
   * Null until a list is set, which differs from a list that is there but empty. The same goes for
   * the tags below.
   */
  recentCreateOptionList: RecentCreateOptionList | null;
  publicTemplateTagList: PublicTemplateTags | null;

  fileMenuPopState: Place;
  sourceSelectorPopState: Place;
  /**
   * Not a Place, because its horizontal position is held as xRight.
   */
  zoomLevelControlPopState: { visible: boolean; xRight?: number; y?: number };
  /**
   * The content is unknown to this state, so whoever shows it must narrow the type first.
   */
  popupState: { visible: boolean; content?: unknown; left?: number; top?: number };
  helpInfoViewState: {
    visible: boolean;
    content?: unknown;
    left?: number;
    top?: number;
    contentWidth?: number;
    tipOffset?: number;
    placement?: unknown;
  };

  /**
   * Of the options from here to appTheme, privacyMode alone survives a sign-out; the others return
   * to their initial values.
   */
  colorFormat: ColorFormats;
  toolbarPosition: ToolbarPositions;
  penStyleType: words.ToolbarPensStyles;
  applePencilDoubleTapType: words.ApplePencilDoubleTapTypes;
  paginationPosition: words.PaginationPosition;
  smartTextConvertMode: words.SmartTextConvertMode;
  smartObjectConvertMode: words.SmartObjectConvertMode;
  presentationMode: words.PresentationMode;
  privacyMode: words.PrivacyModes;
  appTheme: words.AppThemes;

  /**
   * Null until one is set, and null again after signing out.
   */
  myAvatar: Avatar | null;
  /**
   * Window and screen are measured separately and set by separate actions. All four numbers
   * survive a sign-out, since the device hasn't changed.
   */
  windowWidth: number;
  windowHeight: number;
  screenWidth: number;
  screenHeight: number;
  safeArea: SafeArea;
  deviceName: string;
  embeddedIn: words.EmbeddedIns;
  netStatus: words.NetStatuses;
}

/**
 * Created once, when the module loads, and shared by reference from then on. The empty rectangle
 * and the nested records in it must therefore not be modified in place, or the next sign-out would
 * bring back the modified values. The window and screen sizes are placeholders until the real ones
 * are reported.
 */
export const initialUiState: UiState = {
  ...initialFlags,

  boardsSorting: words.BoardsSortings.ModifiedAt,
  boardGroup: words.BoardGroups.All,
  templateBoardGroup: words.TemplateBoardGroups.AllTemplates,
  sidebarMode: words.SidebarModes.CHANNEL,
  viewType: ViewTypes.GRID,
  landingTeamId: '',
  landingChannelId: '',
  landingBoardId: '',
  landingPageId: '',

  temporaryBoard: null,
  deleteRect: Rect.createEmpty(),
  sidePanelMode: words.SidePanelModes.PAGES,
  sidePanelPosition: words.SidePanelPositions.RIGHT,
  pendingViewType: '',
  submenuTargetRect: null,
  syncStatus: words.SyncStatuses.Disconnected,
  driveSyncState: 'idle',

  profileMode: words.ProfileModes.ACCOUNT,
  tipMode: words.TipModes.NONE,
  versionState: { showModal: false, status: words.VersionStatues.UPTODATE },
  confirmDiscardModal: { visible: false },
  nameFolderInfo: { visible: false },
  deleteFolderModalInfo: { visible: false },
  nameBoardModalInfo: { visible: false },
  nameUserModalInfo: { visible: false },
  moveBoardsModalInfo: { visible: false },
  netDriveAuthModalInfo: { visible: false },
  disconnectAppConfirmModalInfo: { visible: false },
  templatePreviewModalInfo: { visible: false },
  recentCreateOptionList: null,
  publicTemplateTagList: null,

  fileMenuPopState: { visible: false, x: 0, y: 0 },
  sourceSelectorPopState: { visible: false, x: 0, y: 0 },
  zoomLevelControlPopState: { visible: false, xRight: 0, y: 0 },
  popupState: { visible: false },
  helpInfoViewState: { visible: false },

  colorFormat: ColorFormats.HEX,
  toolbarPosition: ToolbarPositions.LEFT,
  penStyleType: words.ToolbarPensStyles.REALISTIC,
  applePencilDoubleTapType: words.ApplePencilDoubleTapTypes.SYSTEM_DEFAULT,
  paginationPosition: words.paginationPositions.BOTTOM_RIGHT,
  smartTextConvertMode: words.smartTextConvertModes.FINGER,
  smartObjectConvertMode: words.smartObjectConvertModes.HOLD,
  presentationMode: words.presentationModes.DEFAULT,
  privacyMode: words.PrivacyModes.ONLINE,
  appTheme: words.AppThemes.Light,

  myAvatar: null,
  windowWidth: 1920,
  windowHeight: 1080,
  screenWidth: 1920,
  screenHeight: 1080,
  safeArea: { x: 0, y: 0, width: 0, height: 0 },
  deviceName: '',
  embeddedIn: words.EmbeddedIns.None,
  netStatus: words.NetStatuses.Valid,
};
