import type { ViewStyle } from 'react-native';

/** Follows the outline of a picture. */
export const pictureShadow: ViewStyle = { filter: 'drop-shadow(0 2px 3px rgba(0, 0, 0, 0.2))' };
