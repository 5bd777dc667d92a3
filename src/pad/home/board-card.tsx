/*
 * Draws a board as a card of a given width that opens the board when pressed. A coloured area with
 * the thumbnail over it fills the upper part, and the name and the time since the last edit stand
 * below. All that is shown comes from the board passed in.
 */
import { formatDistanceToNow } from 'date-fns/formatDistanceToNow';
import { Image, StyleSheet, View } from 'react-native';
import { type BoardInfo, backgroundColors } from '#core';
import { useOnOpenBoard } from '../accessors';
import { T } from '../i18n';
import { space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../kit';

export function BoardCard({ board, width }: { board: BoardInfo; width: number }) {
  const { themeColors, themeStyles } = useAppThemeDesign();
  const openBoard = useOnOpenBoard();
  const { boardName, thumbnailUrlV2, lastEditAt } = board;
  // `||` replaces an empty string as well as a missing colour. The colour is all that the preview
  // shows when the board has no thumbnail.
  const backgroundColor = board.backgroundColor || backgroundColors.BC01;
  return (
    <Touchable
      feedback="shade"
      onPress={() => openBoard(board)}
      style={[themeStyles.panable, styles.card, { width }]}
    >
      <View style={[styles.preview, { backgroundColor }]}>
        {!!thumbnailUrlV2 && (
          <Image
            source={{ uri: thumbnailUrlV2 }}
            resizeMode="cover"
            style={StyleSheet.absoluteFill}
          />
        )}
      </View>
      <View style={styles.facts}>
        <ThemedText
          value={boardName || T('default-untitled')}
          numberOfLines={1}
          style={styles.name}
        />
        <ThemedText
          value={lastEditAt ? formatDistanceToNow(lastEditAt, { addSuffix: true }) : ''}
          numberOfLines={1}
          style={[styles.time, { color: themeColors.fill_2 }]}
        />
      </View>
    </Touchable>
  );
}

/**
 * Only the width comes from outside; the preview derives its height from it, so 200 wide makes 150
 * high.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderWidth: 1 },
  preview: { aspectRatio: 4 / 3 },
  facts: { padding: space.s, gap: space.xxs },
  name: { ...textStyles.note, fontWeight: '500' },
  time: textStyles.small,
});
