import type { RefObject } from 'react';
import type { Role, View } from 'react-native';

/** Systems find a place for their focus by themselves. */
export function useFocusKeeper(): void {}
export function enterPlace(): void {}
export function useFocusInside(_view: RefObject<View | null>): void {}
export function useFocusOnFirst(_role: Role): void {}
