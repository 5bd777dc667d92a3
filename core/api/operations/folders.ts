/*
 * Offers what callers do with folders: list, create, rename, star, share and delete them, and move
 * boards in and out. Where an operation serves both personal and workspace folders, `inWorkspace`
 * looks at the `teamId` and a workspace call goes on to the functions of
 * `workspaceFolderOperations`. Replies that hold folders or boards pass through the mappers, which
 * take the current user from `api._state`.
 */
import {
  type ChannelInfo,
  type ChannelPermissions,
  FolderShareTypes,
} from '../../model/channels/channel-info';
import { type BoardData, type BoardList, mapBoard } from '../records/board';
import { type FolderData, type FolderListData, mapFolder, mapFolderList } from '../records/folder';
import { type FolderMemberData, mapFolderMember } from '../records/user';
import type { Reply, RequestFrame } from '../request/request-frame';
import { path } from '../request/url';
import { type BoardsRef, type FolderRef, inWorkspace, type TeamRef, type UsersRef } from './refs';
import { workspaceFolderOperations } from './workspace-folders';

interface FoldersRef {
  folderIds: readonly string[];
}

export const folderOperations = (api: RequestFrame) => {
  // Built on the same `api`, so both sides share one session and one state.
  const workspace = workspaceFolderOperations(api);

  return {
    // Called with nothing, `team` is `{}` and holds no `teamId`, so the personal list is fetched.
    // Both branches end in `mapFolderList`, but only the workspace one tells it a team.
    listFolders: async (team: Partial<TeamRef> = {}): Promise<{ folders: ChannelInfo[] }> =>
      inWorkspace(team)
        ? workspace._listWorkspaceFolders(team)
        : mapFolderList(
            await api.json<FolderListData>({ path: '/folders/list_folders' }),
            api._state,
          ),

    // No team is passed to the mapper, so a folder counts as a team's only if its own record names
    // one. One request may thus bring folders of both kinds.
    getFolders: async ({ folderIds }: FoldersRef) => {
      const answer = await api.json<FolderListData>({
        path: '/folders/folders',
        query: { folder_ids: folderIds },
        needs: [folderIds],
      });
      return mapFolderList(answer, api._state);
    },

    /** A personal folder is always its owner's alone at first. */
    createFolder: async (creation: {
      folderName: string;
      teamId?: string;
      shareType?: FolderShareTypes;
    }): Promise<ChannelInfo> => {
      // The default is filled in before the branch because the workspace request sends a share
      // type. The personal request below sends the name alone, so a `shareType` given for a
      // personal folder has no effect.
      const folder = { ...creation, shareType: creation.shareType ?? FolderShareTypes.TEAM_VIEW };
      if (inWorkspace(folder)) return workspace.createWorkspaceFolder(folder);
      const answer = await api.json<FolderData>({
        method: 'POST',
        path: '/folders/create_folder',
        body: { folder_name: folder.folderName },
        needs: [folder.folderName],
      });
      return mapFolder(answer, api._state);
    },

    renameFolder: ({ folderId, folderName }: FolderRef & { folderName: string }) =>
      api.request({
        method: 'PUT',
        path: path`/folders/folder/${folderId}/name`,
        json: true,
        body: { folder_name: folderName },
        needs: [folderId, folderName],
      }),

    starFolder: ({ folderId }: FolderRef) =>
      api.request({ method: 'PUT', path: path`/folders/folder/${folderId}/star` }),

    unstarFolder: ({ folderId }: FolderRef) =>
      api.delete({ path: path`/folders/folder/${folderId}/star` }),

    // By the rules of HTTP a POST may not simply be repeated. Leaving a folder twice ends as
    // leaving it once does, so the request says so itself.
    leaveFolder: ({ folderId }: FolderRef) =>
      api.request({
        method: 'POST',
        path: path`/folders/folder/${folderId}/leave`,
        isSafeTwice: true,
      }),

    // The two branches work differently. Workspace folders are deleted with one request each and
    // give an array of replies, while `deleteEach` gets a function that builds a request from the
    // ids it is handed. Callers have to allow for both a single reply and an array.
    hardDeleteFolders: async (folders: FoldersRef & Partial<TeamRef>): Promise<Reply | Reply[]> =>
      inWorkspace(folders)
        ? workspace._deleteWorkspaceFolders(folders)
        : api.deleteEach(folders.folderIds, (ids) => ({
            path: '/folders/folders',
            query: { folder_ids: ids },
          })),

    updateFolderShareType: ({ folderId, shareType }: FolderRef & { shareType: FolderShareTypes }) =>
      api.request({
        method: 'PUT',
        path: path`/folders/folder/${folderId}/share-type`,
        json: true,
        body: { share_type: shareType },
      }),

    // In the personal branch `folderId` is also given to `mapBoard`, so a board whose record names
    // no folder still carries the one it was listed in.
    listFolderBoards: async (folder: FolderRef & Partial<TeamRef>): Promise<BoardList> => {
      if (inWorkspace(folder)) return workspace._listWorkspaceFolderBoards(folder);
      const { folderId } = folder;
      const { boards } = await api.json<{ boards: BoardData[] }>({
        path: '/folders/list_boards',
        query: { folder_id: folderId },
        needs: [folderId],
      });
      return { boards: boards.map((board) => mapBoard(board, api._state, folderId)) };
    },

    // The folder is named in the query here but in the path for a workspace, where the request is
    // a POST and not a PUT.
    addBoardsToFolder: (filing: FolderRef & BoardsRef & Partial<TeamRef>) =>
      inWorkspace(filing)
        ? workspace._addBoardsToWorkspaceFolder(filing)
        : api.request({
            method: 'PUT',
            path: '/folders/add_boards',
            query: { folder_id: filing.folderId, board_ids: filing.boardIds },
            needs: [filing.boardIds],
          }),

    // Moving boards to the root takes them out of whichever folder holds them, so no `folderId` is
    // asked for. Boards that are there already stay there, which is why this POST may be sent
    // twice.
    removeBoardsFromTeamFolder: ({ boardIds, teamId }: BoardsRef & TeamRef) =>
      api.request({
        method: 'POST',
        path: path`/folders/team/${teamId}/boards/move-to/root`,
        query: { board_ids: boardIds },
        json: true,
        isSafeTwice: true,
      }),

    /** The boards leave the folder; they are not deleted themselves. */
    deleteFolderBoards: ({ folderId, boardIds }: FolderRef & BoardsRef) =>
      api.deleteEach(boardIds, (ids) => ({
        path: '/folders/delete_boards',
        query: { folder_id: folderId, board_ids: ids },
        needs: [folderId, ids],
      })),

    shareFolderToEmails: ({ folderId, emails }: FolderRef & { emails: readonly string[] }) =>
      api.request({
        method: 'PUT',
        path: '/folders/share_folder',
        query: { folder_id: folderId, emails },
        needs: [folderId, emails],
      }),

    /** Asks for one user after the other and yields those for whom it failed. */
    shareFolderToUsers: async ({
      folderId,
      userIds,
      permission,
    }: FolderRef & UsersRef & { permission: ChannelPermissions }): Promise<string[]> => {
      const failed: string[] = [];
      for (const userId of userIds) {
        // The `try` sits inside the loop, so one refusal does not keep later users from being
        // asked. For users a, b and c, where only b fails, the folder is shared with a and c and
        // the result is ['b'].
        try {
          await api.request({
            method: 'POST',
            path: path`/folders/folder/${folderId}/share`,
            json: true,
            isSafeTwice: true,
            body: { user_id: userId, perm: permission },
          });
        } catch {
          // The error itself is dropped and the caller learns only the id. The promise therefore
          // resolves even if each request fails, so the result has to be looked at; an empty array
          // means that nobody was refused.
          failed.push(userId);
        }
      }
      return failed;
    },

    // Yields a bare array, whereas `queryFolderUsers` asks another path and wraps its array in
    // `users`, so one cannot simply take the place of the other.
    listFolderUsers: async ({ folderId }: FolderRef) => {
      const { users } = await api.json<{ users?: FolderMemberData[] | null }>({
        path: path`/folders/folder/${folderId}/users`,
      });
      // A null or absent list counts as a folder without users.
      return (users ?? []).map(mapFolderMember);
    },

    queryFolderUsers: async ({ folderId }: FolderRef) => {
      const { users } = await api.json<{ users: FolderMemberData[] }>({
        path: '/folders/granted_users',
        query: { folder_id: folderId },
        needs: [folderId],
      });
      return { users: users.map(mapFolderMember) };
    },

    revokeFolderUsers: ({ folderId, userIds }: FolderRef & UsersRef) =>
      api.request({
        method: 'PUT',
        path: '/folders/revoke_users',
        query: { folder_id: folderId, user_ids: userIds },
        needs: [folderId, userIds],
      }),

    // The code travels as `link_id`, and the answer is the opened folder. It is mapped without a
    // listed team, so a team folder is recognised by its own `team_id`.
    openFolderShareLink: async ({ invitationCode }: { invitationCode: string }) =>
      mapFolder(
        await api.json<FolderData>({
          method: 'PUT',
          path: '/folders/open_link',
          query: { link_id: invitationCode },
          needs: [invitationCode],
        }),
        api._state,
      ),
  };
};
