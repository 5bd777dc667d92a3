/*
 * Opens a board by shared link, by id or by code. Apart from the shared link, the ways in may be
 * answered with a `state` instead of a usable board. Such a refusal is returned as a value and not
 * thrown, so callers have to look at `state` before they use the board. Accepted boards are mapped
 * with `api._state`, either bare or inside an `OpenedBoard`.
 */
import type { BoardInfo } from '../../../model/boards/board-info';
import { type BoardData, mapBoard } from '../../records/board';
import { quickTimeout, type RequestFrame } from '../../request/request-frame';
import type { BoardRef, TeamRef } from '../refs';

/** Why a board does not open, in a word of the service. */
export interface Refusal {
  state: string;
}

export interface OpenedBoard {
  boardId: string;
  isCreator: boolean;
  board: BoardInfo;
}

interface OpenedBoardData {
  board_id: string;
  is_creator: boolean;
  board: BoardData;
}

/**
 * The type declares `board` as present even beside a `state`, so the compiler won't warn about
 * reading it after a refusal. The code therefore tests `state` first.
 */
type Answer<Board> = Partial<Refusal> & { board: Board };

export const boardOpeningOperations = (api: RequestFrame) => {
  const mapOpened = (opened: OpenedBoardData): OpenedBoard => ({
    boardId: opened.board_id,
    isCreator: opened.is_creator,
    board: mapBoard(opened.board, api._state),
  });

  // `way` is the last segment of the path and has to match the body: `code` goes with `{ code }`,
  // `id` with `{ board_id }`. The `undefined` members of the result type let a caller's check of
  // `state` narrow it to one of the two outcomes.
  const openWithoutRelation = async (
    way: 'code' | 'id',
    body: object,
  ): Promise<(Refusal & { board?: undefined }) | { state?: undefined; board: BoardInfo }> => {
    const { state, board } = await api.json<Answer<BoardData>>({
      method: 'POST',
      path: `/boards/open/${way}`,
      json: true,
      body,
      timeout: quickTimeout(),
      isSafeTwice: true,
    });
    // A non-empty `state` returns before `mapBoard` is reached, so the board of a refused answer
    // is never mapped.
    return state ? { state } : { board: mapBoard(board, api._state) };
  };

  return {
    openBoardSharedLink: async ({
      codeOrLinkId,
      teamId,
    }: Partial<TeamRef> & { codeOrLinkId: string }) =>
      mapOpened(
        await api.json<OpenedBoardData>({
          method: 'PUT',
          path: '/boards/open_link',
          query: { code_or_link_id: codeOrLinkId, team_id: teamId },
          timeout: quickTimeout(),
          needs: [codeOrLinkId],
        }),
      ),

    openBoardByBoardId: async ({
      boardId,
    }: BoardRef): Promise<
      (Refusal & { boardWrapper?: undefined }) | { state?: undefined; boardWrapper: OpenedBoard }
    > => {
      const { state, board } = await api.json<Answer<OpenedBoardData>>({
        method: 'PUT',
        path: '/boards/open_board',
        query: { board_id: boardId },
        needs: [boardId],
      });
      // The same choice as in `openWithoutRelation`, but the result is the whole wrapper with
      // `isCreator`, under the key `boardWrapper`.
      return state ? { state } : { boardWrapper: mapOpened(board) };
    },

    /** These two open a board without listing it among those shared with the user. */
    openBoardByCodeWithoutRelation: (code: string) => openWithoutRelation('code', { code }),
    openBoardByIdWithoutRelation: (boardId: string) =>
      openWithoutRelation('id', { board_id: boardId }),
  };
};
