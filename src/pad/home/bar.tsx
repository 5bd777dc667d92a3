/*
 * Lays its children out in one row across the top of a page, and exports the side margin and gap
 * it uses, so changing either number also moves whatever imports them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppThemeDesign } from '../kit';

export const MARGIN = 24;
export const GAP = 12;

/** The bar across the top of a page. */
export function Bar({ children }: { children: ReactNode }) {
  const { themeColors } = useAppThemeDesign();
  return <View style={[styles.bar, { borderBottomColor: themeColors.border_3 }]}>{children}</View>;
}

const styles = StyleSheet.create({
  bar: {
    height: 64,
    paddingHorizontal: MARGIN,
    borderBottomWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
  },
});
