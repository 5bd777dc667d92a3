/*
 * Lays out its children in a row of fixed height, centred vertically and a small gap apart, with a
 * bottom border in a colour of the current theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { space, useAppThemeDesign } from '../kit';

/** The bar across the top of a page. */
export function Bar({ children }: { children: ReactNode }) {
  const { themeColors } = useAppThemeDesign();
  return <View style={[styles.bar, { borderBottomColor: themeColors.border_3 }]}>{children}</View>;
}

const styles = StyleSheet.create({
  bar: {
    height: 64,
    paddingHorizontal: space.l,
    borderBottomWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
});
