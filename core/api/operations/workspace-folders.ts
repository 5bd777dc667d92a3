import { boardTypes } from '../../model/boards/board-info';
import type { FolderShareTypes } from '../../model/channels/channel-info';
import { type BoardData, mapBoard } from '../records/board';
import { type FolderData, mapFolder } from '../records/folder';
import type { RequestFrame } from '../request/request-frame';
import { path } from '../request/url';
import type { BoardList } from './boards/board-lists';
import type { BoardsRef, FolderRef, TeamRef } from './refs';

/** The workspace side of the operations on folders. */
export const workspaceFolderOperations = (api: RequestFrame) => ({
  _listWorkspaceFolders: async ({ teamId }: TeamRef) => {
    const { folders = [] } = await api.json<{ folders?: FolderData[] }>({
      path: path`/folders/team/${teamId}/folders`,
      json: true,
    });
    return { folders: folders.map((folder) => mapFolder(folder, api._state, teamId)) };
  },

  createWorkspaceFolder: async ({
    folderName,
    teamId,
    shareType,
  }: TeamRef & { folderName: string; shareType?: FolderShareTypes }) => {
    const { folder } = await api.json<{ folder: FolderData }>({
      method: 'POST',
      path: path`/folders/team/${teamId}/folders`,
      json: true,
      body: { folder_name: folderName, share_type: shareType },
    });
    return mapFolder(folder, api._state, teamId);
  },

  _deleteWorkspaceFolders: ({ folderIds }: { folderIds: readonly string[] }) =>
    Promise.all(
      folderIds.map((folderId) =>
        api.request({ method: 'DELETE', path: path`/folders/folder/${folderId}`, json: true }),
      ),
    ),

  _listWorkspaceFolderBoards: async ({
    folderId,
    teamId,
  }: FolderRef & TeamRef): Promise<BoardList> => {
    const { boards = [] } = await api.json<{ boards?: BoardData[] }>({
      path: path`/boards/team/${teamId}/folder/${folderId}/boards`,
      needs: [teamId],
    });
    return {
      boards: boards.map((board) => ({
        ...mapBoard(board, api._state, folderId, teamId),
        boardType: boardTypes.NORMAL,
      })),
    };
  },

  _addBoardsToWorkspaceFolder: ({ folderId, boardIds, teamId }: FolderRef & BoardsRef & TeamRef) =>
    api.request({
      method: 'POST',
      path: path`/folders/team/${teamId}/boards/move-to/folder/${folderId}`,
      query: { board_ids: boardIds },
      json: true,
    }),
});
