/*
 * Changes boards that already exist: looks, sharing, names, stars, deletion, and moves between the
 * private space and a workspace. Deleting and restoring first decide whether the workspace calls
 * are in charge and otherwise use the `/boards` addresses. Where several boards are concerned, a
 * call sends all ids at once, leaves the split to `deleteEach`, or makes one request for each
 * board side by side. `updateBoard` alone sends its requests one after another, because their
 * order matters.
 */
import type { BoardType } from '../../../model/boards/board-info';
import type { BoardShareTypes } from '../../../model/boards/sharing';
import { isSharedChannel } from '../../../model/channels/channel-kinds';
import { SmartChannelIds } from '../../../model/channels/smart-channels';
import { type BoardData, mapBoard } from '../../records/board';
import type { Reply, RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import {
  type BoardRef,
  type BoardsRef,
  type FolderRef,
  inWorkspace,
  type TeamRef,
  workspacePlace,
} from '../refs';
import { workspaceBoardOperations } from './workspace-boards';

type Boards = BoardsRef & Partial<TeamRef>;
/** Boards whose type the caller does not know are said to be of type "board". */
export type RequestedBoardType = BoardType | 'board';

export interface BoardUpdate extends BoardRef, Partial<TeamRef> {
  backgroundColor?: string;
  backgroundGrid?: string;
  boardType?: RequestedBoardType;
  shareType?: BoardShareTypes;
  limitShareByDomain?: 'on' | 'off';
  /** Kept by drives and the device (ISO 8601); the service notes openings by itself. */
  openAt?: string;
}

export const boardChangeOperations = (api: RequestFrame) => {
  const workspace = workspaceBoardOperations(api);

  return {
    /**
     * Looks and sharing go together, the limit to a domain by itself; a type alone changes nothing. A
     * limit comes on before the board opens to more people and goes off after that, so that a refusal
     * of either never leaves the board open to more than was asked for.
     */
    updateBoard: async ({
      limitShareByDomain,
      ...board
    }: BoardUpdate): Promise<Reply[] | undefined> => {
      // Holds functions and not promises: a promise would mean a request already under way, and
      // the order would be lost.
      const requests: (() => Promise<Reply>)[] = [];
      if (board.backgroundColor || board.backgroundGrid || board.shareType) {
        const body = {
          board_id: board.boardId,
          team_id: board.teamId,
          background_color: board.backgroundColor,
          background_grid: board.backgroundGrid,
          board_type: board.boardType,
          share_type: board.shareType,
        };
        requests.push(() =>
          api.request({ method: 'PUT', path: '/boards', body, needs: [board.boardId] }),
        );
      }
      if (limitShareByDomain) {
        const limit = path`/boards/private/${board.boardId}/limit_share_by_domain/${limitShareByDomain}`;
        const setLimit = () => api.request({ method: 'PUT', path: limit, needs: [board.boardId] });
        // With a new `shareType` too, `on` gives the order limit, board, and `off` gives board,
        // limit. Without other changes the limit is the only entry.
        if (limitShareByDomain === 'on') requests.unshift(setLimit);
        else requests.push(setLimit);
      }
      // Tells callers that nothing was sent, as opposed to a list of replies.
      if (requests.length === 0) return undefined;
      const replies: Reply[] = [];
      // Waits for each reply before the next request starts. A rejection ends the loop, so the
      // second request stays unsent, while a first one that went through remains in force.
      for (const request of requests) replies.push(await request());
      return replies;
    },

    // Uses the address of `updateBoard`, but with the values in the query and with a name
    // required.
    setBoardName: ({
      boardId,
      boardName,
      boardType,
    }: BoardRef & { boardName: string; boardType?: RequestedBoardType }) =>
      api.request({
        method: 'PUT',
        path: '/boards',
        query: { board_id: boardId, board_name: boardName, board_type: boardType },
        needs: [boardId, boardName],
      }),

    starBoards: ({ boardIds, teamId }: Boards) =>
      api.request({
        method: 'PUT',
        path: '/boards/star',
        query: { board_ids: boardIds, team_id: teamId },
      }),

    // The builder must use the `ids` handed to it and not the outer `boardIds`, which would name
    // the full list in each request.
    unstarBoards: ({ boardIds, teamId }: Boards) =>
      api.deleteEach(boardIds, (ids) => ({
        path: '/boards/star',
        query: { board_ids: ids, team_id: teamId },
        needs: [ids],
      })),

    /** What deleting does depends on the channel in whose list the user does it. */
    deleteBoards: (boards: Boards & { channelId: string }): Promise<Reply> => {
      // The whole object is kept beside its parts, since `inWorkspace` and the workspace call take
      // it undivided.
      const { boardIds, channelId, teamId } = boards;
      // Both conditions count: a workspace board deleted from the list of a shared channel takes
      // the general way below, which sends the channel's id along.
      if (inWorkspace(boards) && !isSharedChannel(channelId)) {
        return workspace.deleteWorkspaceBoards(boards);
      }
      return api.deleteEach(boardIds, (ids) => ({
        path: '/boards',
        body: { board_ids: ids, channel_id: channelId, team_id: teamId },
        needs: [ids, channelId],
      }));
    },

    undeleteBoards: async (deleted: Boards) => {
      // The place alone decides here. No channel is asked of the caller, because the general way
      // names the one for deleted boards itself.
      if (inWorkspace(deleted)) return workspace.undeleteWorkspaceBoards(deleted);
      const { boards } = await api.json<{ boards: BoardData[] }>({
        method: 'PUT',
        path: '/boards/undelete',
        query: {
          board_ids: deleted.boardIds,
          channel_id: SmartChannelIds.DELETED_BOARDS,
          team_id: deleted.teamId,
        },
        needs: [deleted.boardIds],
      });
      // The arrow function keeps the index that `map` passes out of the second parameter of
      // `mapBoard`, which takes the frame's state.
      return { boards: boards.map((board) => mapBoard(board, api._state)) };
    },

    // Starts one POST for each board at the same time. The replies come in the order of
    // `boardIds`, and an empty list resolves without a request. The first failure rejects the
    // whole, but the other requests run on, so some boards may have moved by then.
    addBoardsFromPrivateToWorkspace: ({
      boardIds,
      ...place
    }: BoardsRef & TeamRef & Partial<FolderRef>) =>
      Promise.all(
        boardIds.map((boardId) =>
          api.request({
            method: 'POST',
            path: path`/boards/private/${boardId}/move-to` + workspacePlace(place),
            json: true,
            isSafeTwice: true,
          }),
        ),
      ),

    // The way back, with the same rules for order and partial failure as above.
    addBoardsFromWorkspaceToPrivate: ({
      boardIds,
      teamId,
      folderId,
    }: BoardsRef & TeamRef & Partial<FolderRef>) => {
      // Without a folder the boards go to the private space itself. Team `t1`, board `b1` and
      // folder `f1` give `/boards/team/t1/board/b1/move-to/private/folder/f1`.
      const place = folderId ? path`/private/folder/${folderId}` : '/private';
      return Promise.all(
        boardIds.map((boardId) =>
          api.request({
            method: 'POST',
            path: path`/boards/team/${teamId}/board/${boardId}/move-to` + place,
            json: true,
            isSafeTwice: true,
          }),
        ),
      );
    },
  };
};
