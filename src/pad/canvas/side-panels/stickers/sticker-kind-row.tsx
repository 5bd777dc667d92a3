/*
 * Draws a row to choose from, with its count at the right end; which row is active is up to the
 * caller, who learns of a press through `onClick`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { radius, space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../../../kit';

interface StickerKindRowProps {
  /**
   * Without it the title moves to the left edge, as the gap stands only between children that are
   * there.
   */
  icon?: ReactNode;
  isActive: boolean;
  title: string;
  count: number;
  onClick(): void;
}

export function StickerKindRow({ icon, isActive, title, count, onClick }: StickerKindRowProps) {
  const { themeColors } = useAppThemeDesign();
  const color = isActive ? themeColors.fill_13 : themeColors.fill_1;
  return (
    <Touchable
      feedback="tint"
      aria-pressed={isActive}
      onPress={onClick}
      style={[styles.row, isActive && { backgroundColor: themeColors.background_10 }]}
    >
      {icon}
      <ThemedText value={title} numberOfLines={1} style={[styles.title, { color }]} />
      <ThemedText value={count} style={[textStyles.note, { color }]} />
    </Touchable>
  );
}

/**
 * The title takes all the free width, which pushes the count to the end.
 */
const styles = StyleSheet.create({
  row: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    marginHorizontal: space.xs,
    paddingHorizontal: space.xs,
    borderRadius: radius.s,
  },
  title: { flex: 1, minWidth: 80, ...textStyles.note },
});
