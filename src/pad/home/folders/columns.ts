import { StyleSheet } from 'react-native';
import { useIsActiveWorkspace, useIsPlimSource } from '#core';
import {
  ResponsiveTypes,
  useIsFullScreen,
  usePadResponsiveLayout,
  useResponsiveType,
} from '../../kit';

/** What the list of folders has room for, and what its source knows. */
export function useFolderColumns() {
  const isFullScreen = useIsFullScreen();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  const { isSmallWidth } = usePadResponsiveLayout();
  const isPlimSource = useIsPlimSource();
  const isWorkspace = useIsActiveWorkspace();
  return {
    hasHeader: isFullScreen,
    hasStar: isPlimSource && !isWorkspace && !isNarrow,
    // On a tablet held upright it would leave a folder's name some five letters.
    hasMember: isFullScreen && !isSmallWidth && isPlimSource && !isWorkspace && !isNarrow,
    hasTime: isFullScreen && isPlimSource && !isNarrow,
    hasMenu: !isNarrow,
  };
}

export const columnStyles = StyleSheet.create({
  equal: { flex: 1, minWidth: 0 },
  last: { width: 180 },
});
