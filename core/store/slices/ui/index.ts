/*
 * Answers the actions that concern the interface: switches, home, canvas, dialogs and settings.
 * Plain on-off switches share one small factory, while the other cases copy named fields of the
 * action into the state. The groups are spread into one slice over initialUiState, so their action
 * names must stay distinct, or a later group would silently replace an earlier one's case. Signing
 * out rebuilds the state from the initial one and then puts back the fields listed in
 * keptAtSignOut.
 */
import { change, type SliceCases, slice } from '../../slice';
import { initialUiState, type UiFlag, type UiState } from './state';

export type { UiState } from './state';

/**
 * Builds the case for one flag: it takes the flag's name now and returns a function that later
 * writes the action's value under that name. The UiFlag type is the guard here, since a misspelt
 * name, or a field that isn't a switch, fails to compile.
 */
const set =
  (flag: UiFlag) =>
  (state: UiState, { value }: { value: boolean }): UiState =>
    change(state, { [flag]: value });

/**
 * Action and flag names don't follow one pattern, so look up the pair here and don't derive it:
 * UI_SET_PRESENTATION writes presentationOn, and UI_EXPAND_BOARDS_GRID writes boardsGridExpanded.
 * UI_SHOW_LOGIN and UI_SET_LOGIN_MODAL_VISIBLE write two different flags.
 */
const flagCases: SliceCases<UiState> = {
  IS_LOCAL_CACHE_READY: set('isLocalCacheReady'),
  SET_APPLE_PENCIL: set('applePencil'),
  SET_VIEWPORT_IS_FITTED: set('viewportIsFitted'),
  UI_CAN_REDO: set('canRedo'),
  UI_CAN_UNDO: set('canUndo'),
  UI_EXPAND_BOARDS_GRID: set('boardsGridExpanded'),
  UI_IS_TYPING: set('isTyping'),
  UI_LOGIN_PENDING: set('loginPending'),
  UI_SET_ALSO_ADD_FRAME: set('alsoAddFrame'),
  UI_SET_ATTACHMENTS_LOADED: set('attachmentsLoaded'),
  UI_SET_BOARD_EDITABLE: set('boardEditable'),
  UI_SET_BOARD_FULL_SCREEN: set('boardFullScreen'),
  UI_SET_BOARDS_GRID_EDITABLE: set('boardsGridEditable'),
  UI_SET_CANVAS_READY: set('isCanvasReady'),
  UI_SET_CANVAS_SETTING_MODAL_VISIBLE: set('canvasSettingModalVisible'),
  UI_SET_CLEAN_MODE: set('cleanMode'),
  UI_SET_DARK_MODE: set('isDarkMode'),
  UI_SET_DEVELOPMENT_MODE: set('isDevelopmentMode'),
  UI_SET_EXPORTING_PDF: set('exportingPDF'),
  UI_SET_HOME_FLOATING_SIDE_PANEL_VISIBLE: set('homeFloatingSidePanelVisible'),
  UI_SET_HOME_VISIBLE: set('homeVisible'),
  UI_SET_IMPORT_MODAL_VISIBLE: set('importModalVisible'),
  UI_SET_INNER_PAGE_EDIT_MODE: set('innerPageEditMode'),
  UI_SET_IS_TEMPORARY_BOARD: set('isTemporaryBoard'),
  UI_SET_JOIN_MODAL_VISIBLE: set('joinModalVisible'),
  UI_SET_LOADING: set('loading'),
  UI_SET_LOGIN_MODAL_VISIBLE: set('loginModalVisible'),
  UI_SET_MINI_LAYER_MANAGER_VISIBLE: set('miniLayerManagerVisible'),
  UI_SET_MULTIWINDOW: set('isMultiWindow'),
  UI_SET_NEW_CANVAS_MODAL_VISIBLE: set('newCanvasModalVisible'),
  UI_SET_PRESENTATION: set('presentationOn'),
  UI_SET_PRESENTATION_IDLE: set('presentationIdle'),
  UI_SET_PROFILE_VISIBLE: set('isProfileVisible'),
  UI_SET_RESOLVED_THREAD_VISIBLE: set('resolvedThreadVisible'),
  UI_SET_SETTING_MODAL_VISIBLE: set('settingModalVisible'),
  UI_SET_SETTINGS_LAB_CALL_ALL_TO_ME_ENABLED: set('isSettingsLabCallAllToMeEnabled'),
  UI_SET_SETTINGS_LAB_CREATE_CANVAS_MODAL_ENABLED: set('isSettingsLabCreateCanvasModalEnabled'),
  UI_SET_SETTINGS_LAB_LANDING_VIEW_ENABLED: set('isSettingsLabLandingViewEnabled'),
  UI_SET_SETTINGS_LAB_LAYER_ENABLED: set('isSettingsLabLayerEnabled'),
  UI_SET_SETTINGS_LAB_NEW_TOOLBAR_ENABLED: set('isSettingsLabNewToolbarEnabled'),
  UI_SET_SETTINGS_LAB_PAINTING_MODE_ENABLED: set('isSettingsLabPaintingModeEnabled'),
  UI_SET_SETTINGS_LAB_PRESENTATION_VIEW_ENABLED: set('isSettingsLabPresentationViewEnabled'),
  UI_SET_SHOW_LASER: set('showLaser'),
  UI_SET_SIDEBAR_CONTAINER_VISIBLE: set('sidebarContainerVisible'),
  UI_SET_SIDEPANEL_VISIBLE: set('sidePanelVisible'),
  UI_SET_SKIP_CREATE_CANVAS_MODAL: set('skipCreateCanvasModal'),
  UI_SET_TEAM_MODAL_VISIBLE: set('teamModalVisible'),
  UI_SET_TIP_VISIBLE: set('tipVisible'),
  UI_SET_USER_PROFILE_MODAL_VISIBLE: set('userProfileModalVisible'),
  UI_SET_ZOOM_CONNECTED: set('isZoomConnected'),
  UI_SET_ZOOM_LEVEL_CONTROL_EXPANDED: set('zoomLevelControlExpanded'),
  UI_SHOW_CHANNEL_LIST: set('channelListVisible'),
  UI_SHOW_DELETE_RECT: set('deleteRectVisible'),
  UI_SHOW_IMAGE_PICKER: set('imagePickerVisible'),
  UI_SHOW_LOGIN: set('showLogin'),
  UI_SHOW_REQUEST_BOARD_PERMISSION: set('showRequestBoardPermission'),
  UI_SHOW_SHARE_BOARD: set('showShareBoard'),
  UI_SHOW_TOP_BAR: set('showTopBar'),
};

const homeCases: SliceCases<UiState> = {
  UI_SET_BOARDS_SORTING: (state, { sorting }) => change(state, { boardsSorting: sorting }),
  UI_SET_BOARD_GROUP: (state, { group }) => change(state, { boardGroup: group }),
  // Reads the same action field as UI_SET_BOARD_GROUP but writes its own, so boards and templates
  // keep separate groups.
  UI_SET_TEMPLATE_BOARD_GROUP: (state, { group }) => change(state, { templateBoardGroup: group }),
  UI_SET_SIDEBAR_MODE: (state, { mode }) => change(state, { sidebarMode: mode }),
  SET_DEFAULT_CANVAS_VIEW: (state, { viewType }) => change(state, { viewType }),
  // Merges field by field: what the action leaves out keeps its value, while an empty string is
  // not nullish and so clears. After { boardId: 'b', pageId: 'p' }, an action with { pageId: '' }
  // leaves the board at b and empties the page.
  UI_SET_LANDING_INFO: (state, { info }) =>
    change(state, {
      landingTeamId: info.teamId ?? state.landingTeamId,
      landingChannelId: info.channelId ?? state.landingChannelId,
      landingBoardId: info.boardId ?? state.landingBoardId,
      landingPageId: info.pageId ?? state.landingPageId,
    }),
  // Needed as a case of its own, because an empty info object given to UI_SET_LANDING_INFO would
  // change nothing.
  UI_CLEAR_LANDING_INFO: (state) =>
    change(state, {
      landingTeamId: '',
      landingChannelId: '',
      landingBoardId: '',
      landingPageId: '',
    }),
};

const canvasCases: SliceCases<UiState> = {
  SET_TEMPORARY_BOARD: (state, { board }) => change(state, { temporaryBoard: board }),
  // Sets where the rectangle is; whether it shows is the flag that UI_SHOW_DELETE_RECT writes.
  UI_SET_DELETE_RECT: (state, { rect }) => change(state, { deleteRect: rect }),
  UI_SET_SIDEPANEL_MODE: (state, { mode }) => change(state, { sidePanelMode: mode }),
  UI_SET_SIDEPANEL_POSITION: (state, { position }) =>
    change(state, { sidePanelPosition: position }),
  // Doesn't touch viewType, which SET_DEFAULT_CANVAS_VIEW writes.
  SET_PENDING_VIEW_TYPE: (state, { pendingViewType }) => change(state, { pendingViewType }),
  // Rectangles are compared by value, because a newly built one with the same numbers is another
  // object. Rect(1, 2, 3, 4) sent twice therefore keeps the state object. A null rect, or a first
  // one, goes on to change.
  UPDATE_SUBMENU_TARGET_RECT: (state, { rect }) =>
    rect && state.submenuTargetRect?.equal(rect)
      ? state
      : change(state, { submenuTargetRect: rect }),
  SET_SYNC_STATUS: (state, { syncStatus }) => change(state, { syncStatus }),
  SET_DRIVE_SYNC_STATE: (state, { syncState }) => change(state, { driveSyncState: syncState }),
};

/**
 * Each dialog's record is rebuilt whole and not merged with the one before. Closing with visible
 * false and nothing else thus also drops the board, folder or callback that the dialog was opened
 * with. A caller who wants to keep such a detail must send it again.
 */
const dialogCases: SliceCases<UiState> = {
  UI_SET_PROFILE_MODE: (state, { mode }) => change(state, { profileMode: mode }),
  UI_SET_TIP_MODE: (state, { mode }) => change(state, { tipMode: mode }),
  UI_UPDATE_VERSION_STATE: (state, { showModal, status }) =>
    change(state, { versionState: { showModal, status } }),
  // The function itself is kept in the state, so this part of the state can't be turned into JSON
  // and back.
  CONFIRM_DISCARD_VISIBLE: (state, { visible, cb }) =>
    change(state, { confirmDiscardModal: { visible, cb } }),
  SET_NAME_FOLDER_MODAL: (state, { visible, nameFolderObj, callback }) =>
    change(state, { nameFolderInfo: { visible, nameFolderObj, callback } }),
  SET_DELETE_FOLDER_MODAL: (state, { visible, folder }) =>
    change(state, { deleteFolderModalInfo: { visible, folder } }),
  SET_NAME_BOARD_MODAL: (state, { visible, board }) =>
    change(state, { nameBoardModalInfo: { visible, board } }),
  SET_NAME_USER_MODAL: (state, { visible }) => change(state, { nameUserModalInfo: { visible } }),
  SET_MOVE_BOARDS_MODAL: (state, { visible }) =>
    change(state, { moveBoardsModalInfo: { visible } }),
  SET_NET_DRIVE_AUTH_MODAL_INFO: (state, { visible, provider, oAuthUrl, callback }) =>
    change(state, { netDriveAuthModalInfo: { visible, provider, oAuthUrl, callback } }),
  SET_DISCONNECT_APP_CONFIRM_MODAL: (state, { visible, provider }) =>
    change(state, { disconnectAppConfirmModalInfo: { visible, provider } }),
  SET_TEMPLATE_PREVIEW_MODAL: (state, { visible, focusTemplateId, allowSwitch }) =>
    change(state, { templatePreviewModalInfo: { visible, focusTemplateId, allowSwitch } }),
  SET_RECENT_CREATE_OPTION_LIST: (state, { optionList }) =>
    change(state, { recentCreateOptionList: optionList }),
  SET_PUBLIC_TEMPLATE_TAG_LIST: (state, { tagList }) =>
    change(state, { publicTemplateTagList: tagList }),

  // A position left out of the action becomes undefined here; it falls back neither to the
  // previous one nor to the initial 0.
  UI_UPDATE_FILE_MENU_POP_STATE: (state, { visible, x, y }) =>
    change(state, { fileMenuPopState: { visible, x, y } }),
  UI_UPDATE_SOURCE_SELECTOR_POP_STATE: (state, { visible, x, y }) =>
    change(state, { sourceSelectorPopState: { visible, x, y } }),
  // Takes xRight where the two menus above take x.
  UI_UPDATE_ZOOM_LEVEL_CONTROL_POP_STATE: (state, { visible, xRight, y }) =>
    change(state, { zoomLevelControlPopState: { visible, xRight, y } }),
  UPDATE_POPUP_STATE: (state, { visible, content, left, top }) =>
    change(state, { popupState: { visible, content, left, top } }),
  // Takes the action's type off and stores the remaining fields as they are. Any field added to
  // this action therefore lands in the state without a change here.
  UPDATE_HELP_INFO_VIEW_STATE: (state, { type: _type, ...helpInfoViewState }) =>
    change(state, { helpInfoViewState }),
};

/**
 * Most of these actions carry their choice as value, but SET_PRIVACY_MODE and SET_APP_THEME name
 * it privacyMode and theme.
 */
const settingCases: SliceCases<UiState> = {
  SET_COLOR_FORMAT: (state, { value }) => change(state, { colorFormat: value }),
  SET_TOOLBAR_POSITION: (state, { value }) => change(state, { toolbarPosition: value }),
  // The field is called penStyleType, unlike the action.
  SET_TOOLBAR_PENS_STYLE: (state, { value }) => change(state, { penStyleType: value }),
  SET_APPLE_PENCIL_DOUBLE_TAP_TYPE: (state, { value }) =>
    change(state, { applePencilDoubleTapType: value }),
  SET_PAGINATION_POSITION: (state, { value }) => change(state, { paginationPosition: value }),
  SET_SMART_TEXT_CONVERT_MODE: (state, { value }) => change(state, { smartTextConvertMode: value }),
  SET_SMART_OBJECT_CONVERT_MODE: (state, { value }) =>
    change(state, { smartObjectConvertMode: value }),
  SET_PRESENTATION_MODE: (state, { value }) => change(state, { presentationMode: value }),
  SET_PRIVACY_MODE: (state, { privacyMode }) => change(state, { privacyMode }),
  SET_APP_THEME: (state, { theme }) => change(state, { appTheme: theme }),

  SET_MY_AVATAR: (state, { avatar }) => change(state, { myAvatar: avatar }),
  // Width and height travel together, so a reader never sees the new width beside the old height.
  UI_SET_WINDOW_SIZE: (state, { width, height }) =>
    change(state, { windowWidth: width, windowHeight: height }),
  UI_SET_SCREEN_SIZE: (state, { width, height }) =>
    change(state, { screenWidth: width, screenHeight: height }),
  UI_SET_SAFE_AREA: (state, { safeArea }) => change(state, { safeArea }),
  UI_SET_DEVICE_NAME: (state, { deviceName }) => change(state, { deviceName }),
  UI_SET_EMBEDDED_IN: (state, { embeddedIn }) => change(state, { embeddedIn }),
  // The value outlives a sign-out, since netStatus is in keptAtSignOut.
  SET_NET_STATUS: (state, { netStatus }) => change(state, { netStatus }),
};

/** What device, network and address say, and not the user, outlives a session. */
const keptAtSignOut = [
  'landingTeamId',
  'landingChannelId',
  'landingBoardId',
  'landingPageId',
  'presentationOn',
  'embeddedIn',
  'privacyMode',
  'isTemporaryBoard',
  'netStatus',
  'syncStatus',
  'safeArea',
  'windowWidth',
  'windowHeight',
  'screenWidth',
  'screenHeight',
  'isCanvasReady',
  'isDarkMode',
  'isLocalCacheReady',
] as const satisfies (keyof UiState)[];

export const uiSlice = slice(initialUiState, {
  ...flagCases,
  ...homeCases,
  ...canvasCases,
  ...dialogCases,
  ...settingCases,
  // The order of the two spreads matters: the initial values come first and the kept ones
  // overwrite them. With homeVisible false and netStatus disconnected, signing out makes
  // homeVisible true again but leaves netStatus. A new field is reset unless its name is added to
  // keptAtSignOut.
  SET_AUTH_IDLE: (state) =>
    change(state, {
      ...initialUiState,
      ...Object.fromEntries(keptAtSignOut.map((name) => [name, state[name]])),
    }),
});
