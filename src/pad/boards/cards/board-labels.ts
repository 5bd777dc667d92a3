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

/** In days where there is no unit: so long a board in the trash can still be brought back. */
type BoardAge = Partial<ReturnType<typeof passTimeFormatter>>;

/** When the board was changed. It is asked for after each action, and put into words only to be shown. */
export function getBoardAge(
  { lastEditAt, expireAt }: BoardInfo,
  activeChannelId: string,
): BoardAge {
  if (!lastEditAt) return {};
  if (!isTrashChannel(activeChannelId)) return passTimeFormatter(lastEditAt);
  if (!expireAt) return {};
  const days = Math.floor((expireAt - Date.now() / 1000) / SECONDS_OF_A_DAY);
  return { time: Math.max(0, days) };
}

export function labelOfAge({ time, unit }: BoardAge): string {
  if (time === undefined) return '';
  return unit === undefined
    ? T('home-board-deleted-during', { time })
    : T('home-board-modified-during', { time, unit });
}

const useBoardFacts = makeReader((state, board: BoardInfo) => {
  const { activeChannelId } = state.channel;
  const isMixed = isSmartChannels(activeChannelId) && !isTemplatesChannel(activeChannelId);
  const folder = isMixed ? getFolderOfBoard(state, board) : undefined;
  return {
    folderName: folder ? getChannelDisplayName(folder, getChannelName) : '',
    ...getBoardAge(board, activeChannelId),
  };
});

/** What stands under a board's name. Its folder is named where boards of many folders are listed. */
export function useBoardLabels(board: BoardInfo) {
  const { folderName, ...age } = useBoardFacts(board);
  return { name: board.boardName || T('default-untitled'), folderName, time: labelOfAge(age) };
}
