/*
 * Draws a board as a row of the list: name and star first, then people, folder and time as far as
 * those columns are in use, and the menu last. The button is an empty layer over the whole row and
 * comes before the cells, so that their own controls lie above it. While boards are being
 * selected, the button acts as a checkbox, a mark appears before the name and the menu goes away.
 */
import { StyleSheet, View } from 'react-native';
import {
  type BoardInfo,
  getChannelDisplayName,
  makeReader,
  passTimeFormatter,
  topbarTestIds,
} from '#core';
import { useOnStarBoardPress } from '../../boards/actions/star-board';
import { getFolderOfBoard } from '../../boards/cards/board-labels';
import { getChannelName, T } from '../../i18n';
import { radius, space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../../kit';
import { PresentationDynamicSvg, SharedDynamicSvg } from '../../kit/icons';
import { RowLabel } from '../row-label';
import { StarToggle } from '../star-toggle';
import type { BoardLook } from './board-grid-item';
import { BoardItemDropdown } from './board-item-dropdown';
import { BoardPeople } from './board-people';
import { columnStyles, useListColumns } from './list-columns';
import { SelectionMark } from './selection-mark';

/**
 * Unlike the footer of a card, this gives the folder in any channel; whether it is shown is up to
 * the columns. A board without a folder gets an empty text, so its cell stays and the columns
 * remain aligned.
 */
const useFolderName = makeReader((state, board: BoardInfo) => {
  const folder = getFolderOfBoard(state, board);
  return folder ? getChannelDisplayName(folder, getChannelName) : '';
});

interface BoardListRowProps extends BoardLook {
  isDragged: boolean;
}

export function BoardListRow({
  board,
  position,
  onPress,
  isSelected,
  isHighlighted,
  isDragged,
}: BoardListRowProps) {
  const { themeColors } = useAppThemeDesign();
  // Without the time column, the last cell stays for the menu but gives up the column's style.
  const { hasUser, hasFolder, hasTime } = useListColumns();
  const star = useOnStarBoardPress();
  // Read even when the folder column is absent, because a hook can't be called conditionally.
  const folderName = useFolderName(board);
  const name = board.boardName || T('default-untitled');
  // A missing or zero time gives an empty text and is never passed to the formatter.
  const time = board.lastEditAt
    ? T('home-board-time-ago', passTimeFormatter(board.lastEditAt))
    : '';
  // The variable needs its capital letter: JSX would take a lowercase name for a built-in element
  // instead of the chosen component.
  const OwnerIcon = board.isOwner ? PresentationDynamicSvg : SharedDynamicSvg;
  const muted = [textStyles.note, { color: themeColors.fill_2 }];
  return (
    <View
      style={[
        styles.row,
        { borderBottomColor: themeColors.background_10 },
        isHighlighted && { backgroundColor: themeColors.background_10 },
        isDragged && styles.dragged,
      ]}
    >
      <Touchable
        feedback="tint"
        testID={`${topbarTestIds.allCanvasThumbnail}${position}`}
        aria-label={name}
        {...(isSelected !== undefined && { role: 'checkbox', 'aria-checked': isSelected })}
        onPress={onPress}
        style={styles.button}
      />
      <View style={[columnStyles.name, styles.cell, styles.mixed]}>
        <RowLabel>
          {isSelected !== undefined && <SelectionMark isSelected={isSelected} />}
          <OwnerIcon fill={themeColors.fill_2} width={20} />
          <ThemedText value={name} numberOfLines={1} style={textStyles.label} />
        </RowLabel>
        <StarToggle
          isStarred={board.isStarred}
          name={name}
          onPress={() => star(board)}
          style={styles.star}
        />
      </View>
      {hasUser && (
        <RowLabel style={[columnStyles.other, styles.cell]}>
          <BoardPeople board={board} width={28} most={2} />
        </RowLabel>
      )}
      {hasFolder && (
        <RowLabel style={[columnStyles.other, styles.cell]}>
          <ThemedText value={folderName} numberOfLines={1} style={muted} />
        </RowLabel>
      )}
      <View style={[hasTime && columnStyles.time, styles.cell, styles.mixed, styles.last]}>
        {hasTime && (
          <RowLabel>
            <ThemedText value={time} numberOfLines={1} style={muted} />
          </RowLabel>
        )}
        {isSelected === undefined && <BoardItemDropdown board={board} />}
      </View>
    </View>
  );
}

/**
 * The row has a fixed height of 60, which the star's square of 44 fits into. `box-none` on the
 * mixed cells matters because they cover the button: a press beside the star or the menu falls
 * through and still opens or selects the board.
 */
const styles = StyleSheet.create({
  row: { height: 60, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  dragged: { opacity: 0.4 },
  /** The whole row; what can be pressed in it lies above. */
  button: { ...StyleSheet.absoluteFill, borderRadius: radius.s },
  cell: { paddingHorizontal: space.xs },
  mixed: { flexDirection: 'row', alignItems: 'center', gap: space.s, pointerEvents: 'box-none' },
  star: {
    width: 44,
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  last: { justifyContent: 'space-between' },
});
