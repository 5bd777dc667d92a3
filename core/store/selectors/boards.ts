import { memoizeLast } from '../../base/memoize-last';
import type { BoardInfo } from '../../model/boards/board-info';
import type { AppState } from '../state';

/** Each view of a long list looks its board up after every action. */
const byId = memoizeLast(
  (boards: BoardInfo[]) => new Map(boards.map((board) => [board.boardId, board])),
);

export const getListedBoard = (
  { channel }: Pick<AppState, 'channel'>,
  boardId: string,
): BoardInfo | undefined => byId(channel.boards).get(boardId);

/** In the order of the identifiers; those that the list has no board for are left out. */
export const getListedBoards = (
  state: Pick<AppState, 'channel'>,
  boardIds: string[],
): BoardInfo[] => boardIds.flatMap((boardId) => getListedBoard(state, boardId) ?? []);

/** Nothing is drawn on the open board, and nobody has commented on it. */
export const isOpenBoardEmpty = ({
  quill,
  annotation,
}: Pick<AppState, 'quill' | 'annotation'>): boolean =>
  quill.pageEmpty &&
  quill.pages.length < 2 &&
  annotation.thread.annotations.length === 0 &&
  annotation.sticker.annotations.length === 0;
