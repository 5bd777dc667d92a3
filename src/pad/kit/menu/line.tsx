import { StyleSheet, View } from 'react-native';
import { uiColors } from '../theme';

/** Parts groups of menu items. */
export const DropdownLine = () => <View role="separator" style={[styles.line, styles.inset]} />;

export const DropdownLineFillFullWidth = () => <View role="separator" style={styles.line} />;

const styles = StyleSheet.create({
  line: { height: 1, marginVertical: 8, backgroundColor: uiColors.gray6 },
  inset: { marginHorizontal: 16 },
});
