import type { ViewStyle } from 'react-native';

/** For a view whose width changes with a layout animation, which needs nothing more here. */
export const slidingWidth: ViewStyle = {};

/** The same for one that moves. */
export const slidingPlace: ViewStyle = {};
