/*
 * Draws thin separators for menus: both variants share one line style, and the first adds side
 * margins to it.
 */
import { StyleSheet, View } from 'react-native';
import { space, uiColors } from '../theme';

/** Parts groups of menu items. */
export const DropdownLine = () => <View role="separator" style={[styles.line, styles.inset]} />;

export const DropdownLineFillFullWidth = () => <View role="separator" style={styles.line} />;

const styles = StyleSheet.create({
  line: { height: 1, marginVertical: space.xs, backgroundColor: uiColors.gray6 },
  inset: { marginHorizontal: space.m },
});
