import type { RefObject } from 'react';
import type { Role, TextInput, View } from 'react-native';

/** Systems find a place for their focus by themselves. */
export function useFocusKeeper(): void {}
export function enterPlace(): void {}
export function useFocusInside(_view: RefObject<View | null>): void {}
export function useFocusOnFirst(_role: Role): void {}
export const endWriting = (field: TextInput | null): void => field?.blur();
