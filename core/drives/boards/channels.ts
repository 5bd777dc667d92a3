import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { DriveBoard } from './drive-board';

const MOST_RECENT = 20;

type Choice = (boards: DriveBoard[]) => DriveBoard[];

/** A drive knows only some of the smart channels; the boards of its folders are listed by folder. */
const choices = new Map<string, Choice>([
  [SmartChannelIds.ALL_BOARDS, (boards) => boards],
  [SmartChannelIds.PRIVATE_BOARDS, (boards) => boards],
  [
    SmartChannelIds.RECENT,
    (boards) =>
      boards
        .filter(({ entry }) => entry.openAt)
        .sort((a, b) => (a.entry.openAt < b.entry.openAt ? 1 : -1))
        .slice(0, MOST_RECENT),
  ],
  [SmartChannelIds.STARRED_BOARDS, (boards) => boards.filter(({ entry }) => entry.isStarred)],
]);

export function boardsOfChannel(channelId: string, boards: readonly DriveBoard[]): DriveBoard[] {
  if (channelId === SmartChannelIds.DELETED_BOARDS) {
    return boards.filter(({ entry }) => entry.isDeleted);
  }
  const choose = choices.get(channelId);
  if (!choose) {
    throw 'Should be one of AllBoardsChannel, PrivateBoardsChannel, RecentChannel, StarredChannel or TrashChannel';
  }
  return choose(boards.filter(({ entry }) => !entry.isDeleted));
}
