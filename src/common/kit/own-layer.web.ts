import type { ViewStyle } from 'react-native';

/**
 * For what springs in over a backdrop: browsers would paint all that lies beneath it again for each step,
 * and the backdrop twice.
 */
export const ownLayer = { willChange: 'transform' } as ViewStyle;
