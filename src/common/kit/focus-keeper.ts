import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Systems find a place for their focus by themselves. */
export function useFocusKeeper(): void {}
export function enterPlace(): void {}
export function useFocusInside(_view: RefObject<View | null>): void {}
