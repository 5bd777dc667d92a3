import type { Board, Use } from './boards';

/** The record of what a user did with a board, made when there is none yet. */
export function useOf(board: Board, userId: string): Use {
  const known = board.uses.get(userId);
  if (known) return known;
  const use: Use = {
    starred: false,
    openedAt: 0,
    isJoined: false,
    threadsRead: new Map(),
    stickersRead: undefined,
    threadsShow: false,
    stickersShow: false,
  };
  board.uses.set(userId, use);
  return use;
}
