/*
 * Measures the phone and puts the results on `globalThis`, together with fixed colours and the
 * texts. This happens while the module loads, so it must be imported before modules that read a
 * `PHONE__` value at their top level, as the theme does. The values aren't worked out again when
 * the window changes later.
 */
import { Dimensions, PixelRatio, Platform } from 'react-native';
import { deviceInfo } from '#common/device-info';
import { displayDimensions } from '#native/device/display-dimensions';
import { type PhoneStrings, phoneStringResources } from './strings';

/** What the phone's pages take their sizes and colours from, set once at start. */
declare global {
  // Only `var` adds a property to the type of `globalThis`; `let` or `const` would not.
  var PHONE__WIDTH__: number;
  var PHONE__HEIGHT__: number;
  var PHONE__PIXEL__: number;
  var PHONE__PIXEL_DENSITY__: number;
  var PHONE__ANDROID_STATUS_BAR_HEIGHT__: number;
  var PHONE__ANDROID_SOFT_MENU_BAR_HEIGHT__: number;
  var PHONE__ANDROID_CONTENT_HEIGHT__: number;
  var PHONE__IOS__: boolean;
  var PHONE__ANDROID__: boolean;
  var PHONE__IPHONEX__: boolean;
  var PHONE__APP_VERSION__: string;
  var PHONE__APP_BACKGROUND_COLOR__: string;
  var PHONE__APP_COLOR__: string;
  var PHONE__APP_BORDER_COLOR__: string;
  var PHONE__APP_FONT_COLOR__: string;
  var PHONE__APP_BLUE_COLOR__: string;
  var PHONE__SCALE__: number;
  var PHONE__BOARD_SCALE__: number;
  var PHONE__BOARD_DEFAULT_HEIGHT__: number;
  var PHONE__BOARD_DEFAULT_WIDTH__: number;
  var PHONE_RESOURCE_S: PhoneStrings;
}

const isAndroid = Platform.OS === 'android';
/**
 * On an iPad this and `isAndroid` are both false, so code that asks for one can't take its absence
 * for the other.
 */
const isIPhone = Platform.OS === 'ios' && !Platform.isPad;
const window = Dimensions.get('window');
const pixelRatio = PixelRatio.get();
/**
 * Only Android is asked for its own measurements. Elsewhere this stays undefined, so the window
 * gives the sides and both bar heights become 0.
 */
const display = isAndroid ? displayDimensions.getConstants() : undefined;

const sides = [
  display?.REAL_WINDOW_WIDTH ?? window.width,
  display?.REAL_WINDOW_HEIGHT ?? window.height,
] as const;
// A phone may be held sideways when it starts; its pages stand upright all the same.
const [width, height] = [Math.min(...sides), Math.max(...sides)];
const statusBarHeight = display?.STATUS_BAR_HEIGHT ?? 0;
const softMenuBarHeight = display?.SOFT_MENU_BAR_HEIGHT ?? 0;

/** Screens this long have a notch. */
const NOTCH_RATIO = 2.15;
/**
 * Long side by short side, so that holding the phone sideways makes no difference. A window of 390
 * by 844 gives about 2.16 and counts as having a notch; one of 375 by 667 gives about 1.78 and
 * doesn't.
 */
const longToShort = Math.max(window.width, window.height) / Math.min(window.width, window.height);

// The content height is what the two Android bars leave: a height of 800 with bars of 24 and 48
// gives 728. With a width of 360, `PHONE__SCALE__` is 3.
Object.assign(globalThis, {
  PHONE__WIDTH__: width,
  PHONE__HEIGHT__: height,
  PHONE__PIXEL__: 1 / pixelRatio,
  PHONE__PIXEL_DENSITY__: pixelRatio,
  PHONE__ANDROID_STATUS_BAR_HEIGHT__: statusBarHeight,
  PHONE__ANDROID_SOFT_MENU_BAR_HEIGHT__: softMenuBarHeight,
  PHONE__ANDROID_CONTENT_HEIGHT__: height - statusBarHeight - softMenuBarHeight,
  PHONE__IOS__: isIPhone,
  PHONE__ANDROID__: isAndroid,
  PHONE__IPHONEX__: isIPhone && longToShort > NOTCH_RATIO,
  PHONE__APP_VERSION__: deviceInfo.appVersion,
  PHONE__APP_BACKGROUND_COLOR__: '#f7f7f7',
  PHONE__APP_COLOR__: '#FFD512',
  PHONE__APP_BORDER_COLOR__: '#eeeeee',
  PHONE__APP_FONT_COLOR__: '#4f4f4f',
  PHONE__APP_BLUE_COLOR__: '#463FF4',
  PHONE__SCALE__: 1080 / width,
  PHONE__BOARD_SCALE__: 16 / 9,
  PHONE__BOARD_DEFAULT_HEIGHT__: 1920,
  PHONE__BOARD_DEFAULT_WIDTH__: 1080,
  PHONE_RESOURCE_S: phoneStringResources.getStrings(),
});
