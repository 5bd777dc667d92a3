/*
 * Shows a board's name at the bottom of its card, with folder and age beneath it and a menu or a
 * selection mark at the end. One reader takes from the state what depends on the open channel, and
 * the age becomes text only while drawing. The footer is positioned absolutely, so its parent has
 * to span the card.
 */
import { StyleSheet, View } from 'react-native';
import {
  type AppState,
  type BoardInfo,
  getChannelDisplayName,
  isSmartChannels,
  isTemplatesChannel,
  isTrashChannel,
  makeReader,
} from '#core';
import { getBoardAge, getFolderOfBoard, labelOfAge } from '../../boards/cards/board-labels';
import { getChannelName, T } from '../../i18n';
import { radius, space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { SharedFolderDynamicSvg } from '../../kit/icons';
import { isSharedByOthers } from '../shared-folder';
import { BoardItemDropdown } from './board-item-dropdown';
import { FOOTER_HEIGHT, INSET } from './card-size';
import { SelectionMark } from './selection-mark';

interface BoardGridItemFooterProps {
  board: BoardInfo;
  /**
   * Undefined leaves room for the menu; true and false both put the mark in its place.
   */
  isSelected?: boolean;
}

/** Inside a folder, its name would stand on every board; the trash has none. */
function shownFolder(state: AppState, board: BoardInfo) {
  const { activeChannelId } = state.channel;
  // A folder is named only in smart channels. Templates and the trash are ruled out by tests of
  // their own, even where they count as smart.
  const isMixed =
    isSmartChannels(activeChannelId) &&
    !isTemplatesChannel(activeChannelId) &&
    !isTrashChannel(activeChannelId);
  return isMixed ? getFolderOfBoard(state, board) : undefined;
}

/**
 * Without a folder the name is empty, which hides the name, the shared icon and the divider
 * together. `isSharedByOthers` is called in that case too, so it has to accept undefined.
 */
const useLabels = makeReader((state, board: BoardInfo) => {
  const folder = shownFolder(state, board);
  return {
    folderName: folder ? getChannelDisplayName(folder, getChannelName) : '',
    isFolderShared: isSharedByOthers(folder),
    ...getBoardAge(board, state.channel.activeChannelId),
  };
});

export function BoardGridItemFooter({ board, isSelected }: BoardGridItemFooterProps) {
  const { themeColors, themeStyles } = useAppThemeDesign();
  // What remains in `age` is just what `getBoardAge` gave. A new field of the reader has to be
  // taken out here as well, or it would be handed to `labelOfAge`.
  const { folderName, isFolderShared, ...age } = useLabels(board);
  const muted = [textStyles.small, { color: themeColors.fill_2 }];
  return (
    <View style={[styles.footer, themeStyles.basic, { borderTopColor: themeColors.border_1 }]}>
      <View style={styles.texts}>
        <ThemedText
          value={board.boardName || T('default-untitled')}
          numberOfLines={1}
          style={styles.name}
        />
        <View style={styles.facts}>
          {folderName !== '' && (
            <>
              <ThemedText value={folderName} numberOfLines={1} style={[muted, styles.folder]} />
              {isFolderShared && <SharedFolderDynamicSvg fill={themeColors.fill_2} width={14} />}
              <View style={[styles.divider, { backgroundColor: themeColors.border_2 }]} />
            </>
          )}
          <ThemedText value={labelOfAge(age)} numberOfLines={1} style={muted} />
        </View>
      </View>
      {isSelected === undefined ? (
        <BoardItemDropdown board={board} />
      ) : (
        <SelectionMark isSelected={isSelected} />
      )}
    </View>
  );
}

/**
 * With a FOOTER_HEIGHT of 60 and an INSET of 1, the footer is 59 high and starts 60 above the
 * card's lower edge, just where the picture ends. Presses on the texts pass through to the card's
 * button.
 */
const styles = StyleSheet.create({
  footer: {
    position: 'absolute',
    bottom: INSET,
    left: INSET,
    right: INSET,
    height: FOOTER_HEIGHT - INSET,
    paddingLeft: space.s,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    borderTopWidth: 1,
    borderBottomLeftRadius: radius.s - INSET,
    borderBottomRightRadius: radius.s - INSET,
    pointerEvents: 'box-none',
  },
  texts: { flex: 1, gap: space.xxs, pointerEvents: 'none' },
  name: { ...textStyles.note, fontWeight: '500' },
  facts: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  folder: { maxWidth: 80, flexShrink: 0 },
  divider: { width: 1, height: 10 },
});
