/*
 * Draws a title, an optional smaller line and optional further content, stacked and centred in the
 * room they are given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemedText } from '../text/themed-text';
import { space, textStyles, useAppThemeDesign } from '../theme';

interface EmptyNoteProps {
  title: string;
  info?: string;
  children?: ReactNode;
}

/** Stands in place of a list without anything in it. */
export function EmptyNote({ title, info, children }: EmptyNoteProps) {
  // The title names no colour, so `ThemedText` turns it white in dark mode; the second line brings
  // its own from the theme.
  const { themeColors } = useAppThemeDesign();
  return (
    <View aria-live="polite" style={styles.note}>
      <ThemedText value={title} style={[styles.text, textStyles.label, styles.strong]} />
      {info && (
        <ThemedText
          value={info}
          style={[styles.text, textStyles.note, { color: themeColors.fill_2 }]}
        />
      )}
      {children && <View style={styles.below}>{children}</View>}
    </View>
  );
}

/**
 * `flexGrow` lets the note take the free height of a column, which `justifyContent` needs to
 * centre the texts in it.
 */
const styles = StyleSheet.create({
  note: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: space.xxl,
    gap: space.xs,
  },
  text: { maxWidth: 360, textAlign: 'center' },
  strong: { fontWeight: '500' },
  below: { marginTop: space.s },
});
