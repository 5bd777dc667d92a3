import { Dimensions, PixelRatio, Platform } from 'react-native';
import '../device-info';
import { type Strings, stringResources } from '../strings';

/** Set once at start, before any view is loaded, and never changed. */
declare global {
  /** Width of the tablet's side panels. */
  var __SIDE_WIDTH__: number;
  /** One physical pixel in layout units. */
  var __PIXEL__: number;
  var __IOS__: boolean;
  var __ANDROID__: boolean;
  var __APP_FONT_COLOR__: string;
  var __APP_COLOR__: string;
  /** The window as it was at start. */
  var __WIDTH__: number;
  var __HEIGHT__: number;
  var RESOURCE_S: Strings | undefined;
}

const { width, height } = Dimensions.get('window');

globalThis.RESOURCE_S = stringResources.getStrings();
globalThis.__SIDE_WIDTH__ = 320;
globalThis.__PIXEL__ = 1 / PixelRatio.get();
globalThis.__IOS__ = Platform.OS === 'ios';
globalThis.__ANDROID__ = Platform.OS === 'android';
globalThis.__APP_FONT_COLOR__ = '#222';
globalThis.__APP_COLOR__ = '#463FF4';
globalThis.__WIDTH__ = width;
globalThis.__HEIGHT__ = height;
