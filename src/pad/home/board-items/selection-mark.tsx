/*
 * Draws the round mark of a board in selection and answers whether the current grid mode is one of
 * the two that delete. The mark takes its colour from that same answer, so it changes as soon as
 * the mode does.
 */
import { StyleSheet, View } from 'react-native';
import { type BoardGridMode, boardGridModes, useBoardGridMode } from '#core';
import { fixedColors, radius, useAppThemeDesign, WHITE } from '../../kit';
import { CheckSvg } from '../../kit/icons';

const { DELETING, DELETING_TEMPLATES } = boardGridModes;

/** Whether what is selected will be deleted. */
export const isDeletion = (mode: BoardGridMode) => mode === DELETING || mode === DELETING_TEMPLATES;

export const useIsDeleting = () => isDeletion(useBoardGridMode());

/** A tick on boards that are selected, and an empty circle on others. */
export function SelectionMark({ isSelected }: { isSelected: boolean }) {
  const { themeColors } = useAppThemeDesign();
  const isDeleting = useIsDeleting();
  // Border and filling share this colour, but only when the board is selected. Otherwise the
  // border is fill_4 and nothing is filled.
  const color = isDeleting ? fixedColors.destructive : fixedColors.application;
  return (
    <View
      style={[
        styles.mark,
        { borderColor: isSelected ? color : themeColors.fill_4 },
        isSelected && { backgroundColor: color },
      ]}
    >
      {isSelected && <CheckSvg fill={WHITE} width={14} />}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    width: 22,
    aspectRatio: 1,
    borderWidth: 1.5,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
