import type { View } from 'react-native';

/** Native views know that a finger which drags neither scrolls nor taps. */
export const scrollUnless = (_view: View | null, _isDragging: () => boolean): undefined =>
  undefined;
export function ignoreNextClick(): void {}
