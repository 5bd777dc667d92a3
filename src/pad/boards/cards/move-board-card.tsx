/*
 * Draws a board as a card of fixed size with a shadow: its thumbnail, or an empty area where it
 * has none, above the strip that BoardInfoBar makes. The colours come from the theme and from the
 * board itself, and the caller's style is laid over both.
 */
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type BoardInfo, backgroundColors } from '#core';
import { BoardShadow, OverlayBorder, radius, space, useAppThemeDesign } from '../../kit';
import { BoardInfoBar } from './board-info-bar';

export interface MoveBoardCardProps {
  board: BoardInfo;
  style?: StyleProp<ViewStyle>;
}

/** A board that is being moved. */
export function MoveBoardCard({ board, style }: MoveBoardCardProps) {
  const { themeColors } = useAppThemeDesign();
  const { thumbnailUrlV2, backgroundColor } = board;
  // An empty background colour falls back to BC01 just as a missing one does.
  const look = {
    borderColor: themeColors.border_1,
    backgroundColor: backgroundColor || backgroundColors.BC01,
  };
  return (
    <BoardShadow>
      <OverlayBorder style={[styles.card, look, style]}>
        {thumbnailUrlV2 ? (
          <Image source={{ uri: thumbnailUrlV2 }} resizeMode="cover" style={styles.picture} />
        ) : (
          <View style={styles.picture} />
        )}
        <BoardInfoBar board={board} />
      </OverlayBorder>
    </BoardShadow>
  );
}

/**
 * The picture takes what the info bar leaves, about 180 - 66 = 114 points. The empty view has the
 * same style, so the bar stays at the bottom without a thumbnail too.
 */
const styles = StyleSheet.create({
  card: { width: 300, height: 180, marginLeft: space.s, borderRadius: radius.s, borderWidth: 1 },
  picture: { flex: 1 },
});
