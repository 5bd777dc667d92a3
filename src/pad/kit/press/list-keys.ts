import type { ViewProps } from 'react-native';

export interface ListKeys {
  /** The user is in the list, and no longer in the field above it. */
  isInList: boolean;
  /** Given the key that was pressed in the field. */
  onFieldKey: (key: string) => void;
  listProps: ViewProps;
}

const nowhere: ListKeys = { isInList: false, onFieldKey: () => {}, listProps: {} };

/** Systems lead their keyboards through lists by themselves. */
export const useListKeys = (_itemTestId: string): ListKeys => nowhere;
