import { Image, StyleSheet, View } from 'react-native';
import { backgroundColors, topbarTestIds } from '#core';
import { T } from '../../i18n';
import {
  BoardShadow,
  fixedColors,
  OverlayBorder,
  radius,
  Touchable,
  useAppThemeDesign,
} from '../../kit';
import type { BoardLook } from './board-grid-item';
import { BoardGridItemFooter } from './board-grid-item-footer';
import { BoardGridItemOverlay } from './board-grid-item-overlay';
import { FOOTER_HEIGHT } from './card-size';
import { useIsDeleting } from './selection-mark';

interface BoardCardProps extends BoardLook {
  width: number;
  height: number;
  isDragged: boolean;
}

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
  const borderColor = isHighlighted ? highlight : themeColors.border_1;
  const { thumbnailUrlV2, backgroundColor } = board;
  return (
    <BoardShadow style={isDragged && styles.dragged}>
      <OverlayBorder
        style={{
          width,
          height,
          borderRadius: radius.s,
          borderWidth: isHighlighted ? 2 : 1,
          borderColor,
          backgroundColor: borderColor,
        }}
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
              <Image
                source={{ uri: thumbnailUrlV2 }}
                resizeMode="cover"
                style={StyleSheet.absoluteFill}
              />
            )}
          </View>
        </Touchable>
        <BoardGridItemOverlay board={board} />
        <BoardGridItemFooter board={board} isSelected={isSelected} />
      </OverlayBorder>
    </BoardShadow>
  );
}

const styles = StyleSheet.create({
  dragged: { opacity: 0.4 },
  /** The whole card; what can be pressed on it lies above. */
  button: { ...StyleSheet.absoluteFill, borderRadius: radius.s },
  /** Rounded itself, or its colour would shine through at the corners of the border. */
  picture: {
    flex: 1,
    marginBottom: FOOTER_HEIGHT,
    borderTopLeftRadius: radius.s,
    borderTopRightRadius: radius.s,
    overflow: 'hidden',
  },
});
