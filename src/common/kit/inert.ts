import type { View } from 'react-native';

/** Native views that take no touches and are hidden from readers can't be reached at all. */
export function setInert(_view: View | null, _isInert: boolean): void {}
