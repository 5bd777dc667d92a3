/*
 * Picks the boards that a smart channel shows out of a drive's whole list; the trash alone shows
 * deleted ones.
 */
import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { BoardEntry } from './index-data';

const MOST_RECENT = 20;

type Choice = (boards: BoardEntry[]) => BoardEntry[];

/** A drive knows only some of the smart channels; the boards of its folders are listed by folder. */
const choices = new Map<string, Choice>([
  [SmartChannelIds.ALL_BOARDS, (boards) => boards],
  [SmartChannelIds.PRIVATE_BOARDS, (boards) => boards],
  [
    SmartChannelIds.RECENT,
    (boards) =>
      boards
        .filter(({ openAt }) => openAt)
        .sort((a, b) => (a.openAt < b.openAt ? 1 : -1))
        .slice(0, MOST_RECENT),
  ],
  [SmartChannelIds.STARRED_BOARDS, (boards) => boards.filter(({ isStarred }) => isStarred)],
]);

export function boardsOfChannel(channelId: string, boards: readonly BoardEntry[]): BoardEntry[] {
  if (channelId === SmartChannelIds.DELETED_BOARDS) {
    return boards.filter(({ isDeleted }) => isDeleted);
  }
  // An unknown channel, such as a folder's id, is refused rather than shown as empty.
  const choose = choices.get(channelId);
  if (!choose) {
    throw 'Should be one of AllBoardsChannel, PrivateBoardsChannel, RecentChannel, StarredChannel or TrashChannel';
  }
  // The filter also makes a new array, so a choice that sorts doesn't reorder the caller's list.
  return choose(boards.filter(({ isDeleted }) => !isDeleted));
}
