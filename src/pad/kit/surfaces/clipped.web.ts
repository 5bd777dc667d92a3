import type { ViewStyle } from 'react-native';

/** Browsers scroll to what has the focus, even where hidden parts can't be scrolled by hand. */
export const clipped = { overflow: 'clip' } as unknown as ViewStyle;
