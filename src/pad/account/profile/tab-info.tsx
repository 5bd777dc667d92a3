/*
 * Draws a small note in a colour of the theme, with its own margins so that the tabs using it need
 * set none.
 */
import { StyleSheet } from 'react-native';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';

/** Says what a tab is for. */
export function TabInfo({ value }: { value: string }) {
  const { themeColors } = useAppThemeDesign();
  return <ThemedText value={value} style={[styles.info, { color: themeColors.fill_2 }]} />;
}

const styles = StyleSheet.create({
  info: { ...textStyles.note, marginTop: space.l, marginBottom: space.xs },
});
