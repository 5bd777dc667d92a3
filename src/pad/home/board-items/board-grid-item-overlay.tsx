/*
 * Lays the star and the people of a board over its picture, at opposite ends of one band.
 * Templates and deleted boards get neither. The star hands the whole board to the shared star
 * action.
 */
import { StyleSheet, View } from 'react-native';
import { type BoardInfo, boardTypes } from '#core';
import { useOnStarBoardPress } from '../../boards/actions/star-board';
import { T } from '../../i18n';
import { radius, space, useAppThemeDesign } from '../../kit';
import { StarToggle } from '../star-toggle';
import { BoardPeople } from './board-people';

/** What lies over the picture of a board: its star, and who is on it. */
export function BoardGridItemOverlay({ board }: { board: BoardInfo }) {
  const { themeColors } = useAppThemeDesign();
  const star = useOnStarBoardPress();
  // This has to stay below the hooks, which must run at each drawing, even once a shown board
  // becomes deleted.
  if (board.boardType === boardTypes.TEMPLATE || board.isDeleted) return null;
  return (
    <View style={styles.band}>
      <StarToggle
        isStarred={board.isStarred}
        name={board.boardName || T('default-untitled')}
        onPress={() => star(board)}
        style={[styles.star, { backgroundColor: themeColors.background_1 }]}
      />
      <BoardPeople board={board} width={26} most={3} />
    </View>
  );
}

/**
 * `box-none` lets a press between star and people reach the card's button.
 */
const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: space.xs,
    pointerEvents: 'box-none',
  },
  star: {
    width: 28,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
});
