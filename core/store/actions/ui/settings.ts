/*
 * Describes changes to the user's preferences and to what is known of the device, window and
 * network. Setters take values from fixed vocabularies, so the compiler rejects a wrong option,
 * but nothing is checked when the program runs. No creator saves a setting; each one just
 * describes it to the store.
 */
import type { Avatar } from '../../../model/guests/avatar';
import type { ColorFormats, ToolbarPositions } from '../../../model/interface-options';
import type { PaginationPosition, PresentationMode } from '../../vocabulary/canvas';
import type { NetStatuses } from '../../vocabulary/session';
import type {
  ApplePencilDoubleTapTypes,
  AppThemes,
  EmbeddedIns,
  PrivacyModes,
  SmartObjectConvertMode,
  SmartTextConvertMode,
  ToolbarPensStyles,
} from '../../vocabulary/settings';
import { action } from '../action';
import { flag } from './flag';

/** The part of the window that no notch or bar covers. */
export interface SafeArea {
  /**
   * All four numbers are required, so a change of one edge means sending the whole rectangle
   * again.
   */
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The user's settings, and what is known of device and network. */
export const settings = {
  // The payload's key is `value`, as in actions from `flag`, though here it holds an option and
  // not a boolean.
  setColorFormat: (value: ColorFormats) => action('SET_COLOR_FORMAT', { value }),
  setToolbarPosition: (value: ToolbarPositions) => action('SET_TOOLBAR_POSITION', { value }),
  setToolbarPensStyle: (value: ToolbarPensStyles) => action('SET_TOOLBAR_PENS_STYLE', { value }),
  setApplePencilDoubleTapType: (value: ApplePencilDoubleTapTypes) =>
    action('SET_APPLE_PENCIL_DOUBLE_TAP_TYPE', { value }),
  setApplePencil: flag('SET_APPLE_PENCIL'),
  setPaginationPosition: (value: PaginationPosition) =>
    action('SET_PAGINATION_POSITION', { value }),
  setSmartTextConvertMode: (value: SmartTextConvertMode) =>
    action('SET_SMART_TEXT_CONVERT_MODE', { value }),
  setSmartObjectConvertMode: (value: SmartObjectConvertMode) =>
    action('SET_SMART_OBJECT_CONVERT_MODE', { value }),
  setPresentationMode: (value: PresentationMode) => action('SET_PRESENTATION_MODE', { value }),
  // From here on several payloads name their key after the content, here `privacyMode` and below
  // `theme`. A reducer that reads `value` from these would get undefined.
  setPrivacyMode: (privacyMode: PrivacyModes) => action('SET_PRIVACY_MODE', { privacyMode }),
  setAppTheme: (theme: AppThemes) => action('SET_APP_THEME', { theme }),
  setDarkMode: flag('UI_SET_DARK_MODE'),
  setLabNewToolbarEnabled: flag('UI_SET_SETTINGS_LAB_NEW_TOOLBAR_ENABLED'),
  setLabCreateCanvasModalEnabled: flag('UI_SET_SETTINGS_LAB_CREATE_CANVAS_MODAL_ENABLED'),
  setLabLayerEnabled: flag('UI_SET_SETTINGS_LAB_LAYER_ENABLED'),
  setLabCallAllToMeEnabled: flag('UI_SET_SETTINGS_LAB_CALL_ALL_TO_ME_ENABLED'),
  setLabLandingViewEnabled: flag('UI_SET_SETTINGS_LAB_LANDING_VIEW_ENABLED'),
  setLabPresentationViewEnabled: flag('UI_SET_SETTINGS_LAB_PRESENTATION_VIEW_ENABLED'),
  setLabPaintingModeEnabled: flag('UI_SET_SETTINGS_LAB_PAINTING_MODE_ENABLED'),

  setLoginPending: flag('UI_LOGIN_PENDING'),
  // Null stands for having no avatar.
  setMyAvatar: (avatar: Avatar | null) => action('SET_MY_AVATAR', { avatar }),
  setMultiwidow: flag('UI_SET_MULTIWINDOW'),
  setDevelopmentMode: flag('UI_SET_DEVELOPMENT_MODE'),
  // Width comes first. Both are plain numbers, so the compiler doesn't notice when they are
  // swapped.
  setWindowSize: (width: number, height: number) => action('UI_SET_WINDOW_SIZE', { width, height }),
  // Has the same shape as the window's size but its own type, since a window may cover just part
  // of the screen. A change of one doesn't update the other.
  setScreenSize: (width: number, height: number) => action('UI_SET_SCREEN_SIZE', { width, height }),
  setSafeArea: (safeArea: SafeArea) => action('UI_SET_SAFE_AREA', { safeArea }),
  setDeviceName: (deviceName: string) => action('UI_SET_DEVICE_NAME', { deviceName }),
  setEmbeddedIn: (embeddedIn: EmbeddedIns) => action('UI_SET_EMBEDDED_IN', { embeddedIn }),
  setZoomConnected: flag('UI_SET_ZOOM_CONNECTED'),
  // Takes a status from a vocabulary where the neighbouring creators take a boolean, so it can
  // tell more than two states.
  setNetStatus: (netStatus: NetStatuses) => action('SET_NET_STATUS', { netStatus }),
  setIsLocalCacheReady: flag('IS_LOCAL_CACHE_READY'),
};
