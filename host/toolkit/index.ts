/**
 * The toolkit as the script sees it in a browser page: as on the device that the page stands for.
 */

export { Animated } from './animated';
export { BackHandler } from './back-handler';
export { Image, ImageBackground } from './image';
export * from './libraries';
export { Linking } from './linking';
export { Platform } from './platform';
export { Dimensions, LayoutAnimation } from './screen';
export { Settings } from './settings';
export { StyleSheet } from './style-sheet';
export { View } from './view';
