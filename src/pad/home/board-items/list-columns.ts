import { StyleSheet } from 'react-native';
import { isFolderChannel } from '#core';
import { useActiveChannel } from '../../accessors';
import { usePadResponsiveLayout } from '../../kit';

/** What the list of boards shows of each. The header lines up with its rows. */
export function useListColumns() {
  const { isSmallWidth } = usePadResponsiveLayout();
  const isInFolder = isFolderChannel(useActiveChannel());
  return {
    hasUser: !isSmallWidth,
    hasFolder: !isSmallWidth && !isInFolder,
    hasTime: !isSmallWidth,
  };
}

export const columnStyles = StyleSheet.create({
  name: { flex: 3, minWidth: 0 },
  other: { flex: 2, minWidth: 0 },
  /** Has room for any time beside the menu of its row. */
  time: { flex: 2, minWidth: 160 },
});
