import {
  type AppState,
  type BoardInfo,
  type ChannelInfo,
  getChannel,
  getChannelDisplayName,
  isSmartChannels,
  isTemplatesChannel,
  isTrashChannel,
  makeReader,
  passTimeFormatter,
} from '#core';
import { getChannelName, T } from '../../i18n';

const SECONDS_OF_A_DAY = 24 * 3600;

/** Where a board lies. */
export const getFolderOfBoard = (
  state: AppState,
  { channelId, folderId }: BoardInfo,
): ChannelInfo | undefined => getChannel(state, channelId || folderId || '');

/** When the board was changed; in the trash, how long it can still be brought back. */
export function getBoardTimeLabel(
  { lastEditAt, expireAt }: BoardInfo,
  activeChannelId: string,
): string {
  if (!lastEditAt) return '';
  if (!isTrashChannel(activeChannelId)) {
    return T('home-board-modified-during', passTimeFormatter(lastEditAt));
  }
  if (!expireAt) return '';
  const days = Math.floor((expireAt - Date.now() / 1000) / SECONDS_OF_A_DAY);
  return T('home-board-deleted-during', { time: Math.max(0, days) });
}

/** What stands under a board's name. Its folder is named where boards of many folders are listed. */
export const useBoardLabels = makeReader((state, board: BoardInfo) => {
  const { activeChannelId } = state.channel;
  const isMixed = isSmartChannels(activeChannelId) && !isTemplatesChannel(activeChannelId);
  const folder = isMixed ? getFolderOfBoard(state, board) : undefined;
  return {
    name: board.boardName || T('default-untitled'),
    folderName: folder ? getChannelDisplayName(folder, getChannelName) : '',
    time: getBoardTimeLabel(board, activeChannelId),
  };
});
