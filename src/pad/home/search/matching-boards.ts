import { type BoardInfo, isSearchChannel, makeReader, memoizeLast, searchBoards } from '#core';
import { T } from '../../i18n';

/** The search writes names into the records that it is given. */
export const matchingBoards = (boards: readonly BoardInfo[], keyword: string): BoardInfo[] =>
  searchBoards(
    boards.map((board) => ({ ...board })),
    keyword,
    T('default-untitled'),
  );

const matchingIds = memoizeLast((boards: readonly BoardInfo[], keyword: string) =>
  matchingBoards(boards, keyword).map(({ boardId }) => boardId),
);

/** Of the listed boards: others may have joined them since they were found. */
export const useMatchingIds = makeReader(({ channel }, keyword: string) =>
  isSearchChannel(channel.activeChannelId) ? matchingIds(channel.boards, keyword) : undefined,
);
