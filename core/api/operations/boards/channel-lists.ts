/*
 * Fetches the lists behind the smart channels, both personal and those of a workspace. The
 * personal lists differ in their path alone and share `list`; the workspace ones all end in
 * `listOfWorkspace`, which takes the kind of list and whether deleted boards are wanted.
 * `_listWorkspaceBoards` is the entry that turns a channel id into these two choices.
 */
import { boardTypes } from '../../../model/boards/board-info';
import { isPrivateBoardsChannel, isTrashChannel } from '../../../model/channels/channel-kinds';
import { type BoardList, type BoardListData, mapBoardList } from '../../records/board';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { TeamRef } from '../refs';

/** The lists that `listBoards` chooses from. */
export const boardListOperations = (api: RequestFrame) => {
  // The parameter hides the imported `path` tag inside this function and is a plain string.
  const list = async (path: string) =>
    mapBoardList(await api.json<BoardListData>({ path }), api._state);

  const listOfWorkspace = async (
    { teamId }: TeamRef,
    kind: 'all' | 'private',
    deleted?: boolean,
  ): Promise<BoardList> => {
    // An undefined `deleted` is kept apart from false: it must not become the text `undefined`,
    // while false is sent as `deleted=false`.
    const answer = await api.json<BoardListData>({
      path: path`/boards/team/${teamId}/boards/${kind}`,
      query: { deleted: deleted === undefined ? '' : String(deleted) },
    });
    // The third argument is the folder, which is unknown here; the team has to come fourth.
    const { boards } = mapBoardList(answer, api._state, undefined, teamId);
    return { boards: boards.map((board) => ({ ...board, boardType: boardTypes.NORMAL })) };
  };

  const _listWorkspaceFilteredBoards = (teamId: string, deleted?: boolean) =>
    listOfWorkspace({ teamId }, 'all', deleted);
  const _listWorkspaceAllBoards = (teamId: string) => _listWorkspaceFilteredBoards(teamId, false);
  const _listWorkspaceDeletedBoards = (teamId: string) =>
    _listWorkspaceFilteredBoards(teamId, true);
  // `_listWorkspaceBoards` always gives `deleted` a value here: the trash asks for `private` with
  // `deleted=true`, the private boards for `private` with `deleted=false`. Other channels get
  // `all` with `deleted=false`.
  const _listWorkspaceMyBoards = (teamId: string, deleted?: boolean) =>
    listOfWorkspace({ teamId }, 'private', deleted);

  return {
    _listRecentBoards: () => list('/boards/recent'),
    _listStarredBoards: () => list('/boards/starred'),
    _listSharedBoards: () => list('/boards/shared'),
    _listWorkspaceFilteredBoards,
    _listWorkspaceAllBoards,
    _listWorkspaceDeletedBoards,
    _listWorkspaceMyBoards,

    /** A workspace keeps the boards that a user deleted among the user's own. */
    _listWorkspaceBoards: ({ channelId, teamId }: TeamRef & { channelId: string }) =>
      isPrivateBoardsChannel(channelId) || isTrashChannel(channelId)
        ? _listWorkspaceMyBoards(teamId, isTrashChannel(channelId))
        : _listWorkspaceAllBoards(teamId),
  };
};
