/*
 * Carries out the folder operations of a team. `folderOperations` passes calls on once
 * `inWorkspace` has recognised the team, so nothing here checks that again. Folders in the replies
 * are mapped with the team they were asked for in, which makes them team folders even if their
 * records name none.
 */
import { boardTypes } from '../../model/boards/board-info';
import type { FolderShareTypes } from '../../model/channels/channel-info';
import { type BoardList, type BoardListData, mapBoardList } from '../records/board';
import { type FolderData, type FolderListData, mapFolder, mapFolderList } from '../records/folder';
import type { RequestFrame } from '../request/request-frame';
import { path } from '../request/url';
import type { BoardsRef, FolderRef, TeamRef } from './refs';

/** The workspace side of the operations on folders. */
export const workspaceFolderOperations = (api: RequestFrame) => ({
  _listWorkspaceFolders: async ({ teamId }: TeamRef) => {
    const answer = await api.json<FolderListData>({
      path: path`/folders/team/${teamId}/folders`,
      json: true,
    });
    return mapFolderList(answer, api._state, teamId);
  },

  createWorkspaceFolder: async ({
    folderName,
    teamId,
    shareType,
  }: TeamRef & { folderName: string; shareType?: FolderShareTypes }) => {
    // The new folder comes wrapped in `folder`, while the reply for a personal one is the folder
    // itself.
    const { folder } = await api.json<{ folder: FolderData }>({
      method: 'POST',
      path: path`/folders/team/${teamId}/folders`,
      json: true,
      body: { folder_name: folderName, share_type: shareType },
    });
    return mapFolder(folder, api._state, teamId);
  },

  // The requests go out side by side. `Promise.all` rejects at the first failure but does not stop
  // the others, so some folders may be gone although the call failed. An empty list sends nothing
  // and gives an empty array.
  _deleteWorkspaceFolders: ({ folderIds }: { folderIds: readonly string[] }) =>
    Promise.all(
      folderIds.map((folderId) =>
        api.delete({ path: path`/folders/folder/${folderId}`, json: true }),
      ),
    ),

  _listWorkspaceFolderBoards: async ({
    folderId,
    teamId,
  }: FolderRef & TeamRef): Promise<BoardList> => {
    const answer = await api.json<BoardListData>({
      path: path`/boards/team/${teamId}/folder/${folderId}/boards`,
      needs: [teamId],
    });
    const { boards } = mapBoardList(answer, api._state, folderId, teamId);
    // Set after the mapping, so NORMAL replaces whatever type the record held.
    return { boards: boards.map((board) => ({ ...board, boardType: boardTypes.NORMAL })) };
  },

  _addBoardsToWorkspaceFolder: ({ folderId, boardIds, teamId }: FolderRef & BoardsRef & TeamRef) =>
    api.request({
      method: 'POST',
      path: path`/folders/team/${teamId}/boards/move-to/folder/${folderId}`,
      query: { board_ids: boardIds },
      json: true,
      isSafeTwice: true,
    }),
});
