/*
 * Draws a board as a card of the grid in layers that depend on their order: the button with the
 * picture comes first and fills the card, then the overlay and the footer with controls of their
 * own, and last the border. Moved behind the button, those controls would no longer get their
 * presses. Selection and highlighting are decided by the caller and arrive as props.
 */
import { StyleSheet, View } from 'react-native';
import { Picture } from '#common/kit';
import { backgroundColors, topbarTestIds } from '#core';
import { T } from '../../i18n';
import { BoardShadow, fixedColors, radius, Touchable, useAppThemeDesign } from '../../kit';
import type { BoardLook } from './board-grid-item';
import { BoardGridItemFooter } from './board-grid-item-footer';
import { BoardGridItemOverlay } from './board-grid-item-overlay';
import { FOOTER_HEIGHT, INSET } from './card-size';
import { useIsDeleting } from './selection-mark';

interface BoardCardProps extends BoardLook {
  width: number;
  height: number;
  isDragged: boolean;
}

/**
 * An undefined `isSelected` means that no selection is going on, and the button is then a plain
 * one. False still makes it a checkbox, an unchecked one, so the two must not be treated alike.
 */
export function BoardCard({
  board,
  position,
  onPress,
  isSelected,
  isHighlighted,
  width,
  height,
  isDragged,
}: BoardCardProps) {
  const { themeColors } = useAppThemeDesign();
  const isDeleting = useIsDeleting();
  const highlight = isDeleting ? fixedColors.destructive : themeColors.plim_blue;
  // This colour also fills the card behind its parts, so the rim that INSET leaves around the
  // picture matches the border.
  const borderColor = isHighlighted ? highlight : themeColors.border_1;
  const { thumbnailUrlV2, backgroundColor } = board;
  return (
    <BoardShadow
      style={[{ width, height, backgroundColor: borderColor }, isDragged && styles.dragged]}
    >
      <Touchable
        feedback="shade"
        testID={`${topbarTestIds.allCanvasThumbnail}${position}`}
        aria-label={board.boardName || T('default-untitled')}
        {...(isSelected !== undefined && { role: 'checkbox', 'aria-checked': isSelected })}
        onPress={onPress}
        style={styles.button}
      >
        <View
          style={[styles.picture, { backgroundColor: backgroundColor || backgroundColors.BC00 }]}
        >
          {!!thumbnailUrlV2 && (
            <Picture uri={thumbnailUrlV2} fit="cover" style={styles.thumbnail} />
          )}
        </View>
      </Touchable>
      <BoardGridItemOverlay board={board} />
      <BoardGridItemFooter board={board} isSelected={isSelected} />
      <View style={[styles.border, { borderWidth: isHighlighted ? 2 : 1, borderColor }]} />
    </BoardShadow>
  );
}

/**
 * The inner radius is smaller by the inset, which keeps both curves parallel: an outer radius of 8
 * with an inset of 1 would give 7.
 */
const roundAtTop = {
  borderTopLeftRadius: radius.s - INSET,
  borderTopRightRadius: radius.s - INSET,
};

const styles = StyleSheet.create({
  dragged: { opacity: 0.4 },
  /** The whole card; what can be pressed on it lies above. */
  button: { ...StyleSheet.absoluteFill, borderRadius: radius.s },
  /**
   * Each part is rounded itself. Cutting off the corners of the whole card would cost browsers time
   * at every frame in which the list scrolls.
   */
  picture: { ...roundAtTop, flex: 1, margin: INSET, marginBottom: FOOTER_HEIGHT },
  thumbnail: { ...StyleSheet.absoluteFill, ...roundAtTop },
  /** Over the content, where it gets wider when the card is highlighted. */
  border: { ...StyleSheet.absoluteFill, borderRadius: radius.s, pointerEvents: 'none' },
});
