import type { ViewStyle } from 'react-native';

/** Cuts off what reaches beyond the view. */
export const clipped: ViewStyle = { overflow: 'hidden' };
