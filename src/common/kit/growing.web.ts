import type { TextStyle } from 'react-native';

/** In browsers an input keeps its height unless it is told to follow its text. */
export const growing = { fieldSizing: 'content' } as TextStyle;
