/*
 * Renders the text it is handed as the heading of a radio group, with its own margins, so that the
 * pickers add no spacing.
 */
import { StyleSheet } from 'react-native';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';

/** Above each row of choices. */
export function PickerTitle({ value }: { value: string }) {
  const { themeColors } = useAppThemeDesign();
  return <ThemedText value={value} style={[styles.title, { color: themeColors.fill_2 }]} />;
}

const styles = StyleSheet.create({
  title: { ...textStyles.note, marginTop: space.s, marginBottom: space.xxs },
});
