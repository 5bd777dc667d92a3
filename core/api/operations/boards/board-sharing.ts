/*
 * Manages who may see a board: users, channels, invited mail addresses, shared links, join codes
 * and pending requests for access. Each operation sends one request, with arguments renamed from
 * camel case to the service's snake case. Where people or folders are read, the answer is
 * translated back, with `mapBoardMember` for members. Most changes return the plain reply of
 * `api.request`, so they give the caller no updated list of members.
 */
import type { BoardMember, BoardPermissions, BoardShareTypes } from '../../../model/boards/sharing';
import { type BoardMemberData, mapBoardMember } from '../../records/user';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { BoardRef, BoardsRef, TeamRef, UsersRef } from '../refs';
import type { RequestedBoardType } from './board-changes';

/**
 * This and the two small types below are mixed into argument types by intersection, so an
 * operation accepts just the options that its request can carry.
 */
interface Typed {
  boardType?: RequestedBoardType;
}
interface ChannelRef {
  channelId: string;
}
/**
 * The permission is optional here and may go out undefined. `grantRequest` doesn't use this type,
 * because it demands a permission.
 */
interface Permitted {
  permission?: BoardPermissions;
}

/** The folder through which a board is shared. */
export interface BoardFolderInfo {
  folderId: string;
  folderName: string;
  teamId?: string;
  shareType?: BoardShareTypes;
  /**
   * Always an array, even when the service leaves `users` out of its reply.
   */
  users: BoardMember[];
}

interface BoardFolderData {
  folder_id: string;
  folder_name: string;
  team_id?: string;
  share_type?: BoardShareTypes;
  users?: BoardMemberData[];
}

export const boardSharingOperations = (api: RequestFrame) => {
  // Declared outside the returned object so that `removeBoardMember` can call it directly, without
  // `this`. Callers may therefore destructure the operations freely.
  const revokeUsersBoards = ({
    userIds,
    boardIds,
    teamId,
  }: UsersRef & BoardsRef & Partial<TeamRef>) =>
    api.request({
      method: 'PUT',
      path: '/boards/revoke_users',
      query: { board_ids: boardIds, user_ids: userIds, team_id: teamId },
      needs: [userIds, boardIds],
    });

  return {
    // The members come back wrapped in an object, in the order in which the service lists them.
    listBoardUsers: async ({ boardId, teamId, boardType }: BoardRef & Partial<TeamRef> & Typed) => {
      const { users } = await api.json<{ users: BoardMemberData[] }>({
        path: '/boards/granted_users',
        query: { board_id: boardId, team_id: teamId, board_type: boardType },
        needs: [boardId],
      });
      return { users: users.map(mapBoardMember) };
    },

    queryBoardFolderInfo: async ({ boardId }: BoardRef): Promise<BoardFolderInfo | null> => {
      const { folders } = await api.json<{ folders?: BoardFolderData[] }>({
        path: '/boards/granted_folders',
        query: { board_id: boardId },
        needs: [boardId],
      });
      // Just the first folder is used, however many are listed. A missing list and an empty one
      // both leave `folder` undefined, and the result is then null, which means that no folder was
      // reported and not that the request failed.
      const folder = folders?.[0];
      if (!folder) return null;
      return {
        folderId: folder.folder_id,
        folderName: folder.folder_name,
        teamId: folder.team_id,
        shareType: folder.share_type,
        users: (folder.users ?? []).map(mapBoardMember),
      };
    },

    // The flags are sent as text: `hideLink: true` becomes `'1'`, while false or undefined is
    // handed on unchanged and never turns into `'0'`.
    shareBoardToEmails: (
      invitation: BoardRef &
        Partial<TeamRef> &
        Permitted &
        Typed & {
          emails: readonly string[];
          hideLink?: boolean;
          withPdf?: boolean;
          pdfName?: string;
        },
    ) =>
      api.request({
        method: 'PUT',
        path: '/boards/share_email',
        query: {
          board_id: invitation.boardId,
          permission: invitation.permission,
          emails: invitation.emails,
          hide_link: invitation.hideLink && '1',
          team_id: invitation.teamId,
          with_pdf: invitation.withPdf && '1',
          board_type: invitation.boardType,
          pdf_name: invitation.pdfName,
        },
        needs: [invitation.boardId, invitation.emails],
      }),

    // Takes lists on both sides, so one request covers all the given users and all the given
    // boards. The permission and the board type hold for the whole request; different permissions
    // need separate calls.
    grantUsersBoards: ({
      userIds,
      boardIds,
      permission,
      teamId,
      boardType,
    }: UsersRef & BoardsRef & Permitted & Partial<TeamRef> & Typed) =>
      api.request({
        method: 'PUT',
        path: '/boards/grant_users',
        query: {
          board_ids: boardIds,
          user_ids: userIds,
          permission,
          team_id: teamId,
          board_type: boardType,
        },
        needs: [userIds, boardIds],
      }),

    /** Answers somebody who asked for access by mail. */
    grantRequest: async (
      grant: BoardRef &
        Partial<TeamRef> &
        Typed & { userId: string; permission: BoardPermissions; requestCode: string },
    ) => {
      // The permission travels as `perm` here, not as `permission` as in the other requests. The
      // answer names the user and the board concerned, and both are renamed field by field, so
      // anything else in the reply is dropped.
      const { user, board } = await api.json<{
        user: { user_id: string; display_name: string; email: string };
        board: { board_id: string; board_name: string };
      }>({
        method: 'PUT',
        path: '/boards/grant_request',
        query: {
          board_id: grant.boardId,
          user_id: grant.userId,
          perm: grant.permission,
          request_code: grant.requestCode,
          team_id: grant.teamId,
          board_type: grant.boardType,
        },
        needs: [grant.userId, grant.boardId, grant.permission, grant.requestCode],
      });
      return {
        user: { userId: user.user_id, displayName: user.display_name, email: user.email },
        board: { boardId: board.board_id, boardName: board.board_name },
      };
    },

    revokeUsersBoards,

    // Builds a new argument from the two lists, so a `teamId` that a caller's object happens to
    // hold is not sent along.
    removeBoardMember: ({ userIds, boardIds }: UsersRef & BoardsRef) =>
      revokeUsersBoards({ userIds, boardIds }),

    // No permission is part of this request, unlike in `grantUsersBoards`.
    grantChannelBoards: ({
      channelId,
      boardIds,
      teamId,
    }: ChannelRef & BoardsRef & Partial<TeamRef>) =>
      api.request({
        method: 'PUT',
        path: '/boards/grant_channels',
        query: { channel_id: channelId, board_ids: boardIds, team_id: teamId },
        needs: [channelId, boardIds],
      }),

    // Mirrors `grantChannelBoards` with the same three query values, so what was passed to grant
    // can be passed again to revoke.
    revokeChannelBoards: ({
      channelId,
      boardIds,
      teamId,
    }: ChannelRef & BoardsRef & Partial<TeamRef>) =>
      api.request({
        method: 'PUT',
        path: '/boards/revoke_channels',
        query: { channel_id: channelId, board_ids: boardIds, team_id: teamId },
        needs: [channelId, boardIds],
      }),

    // The reply is returned unmapped, with the service's own key names. Its values are typed
    // `unknown`, so callers must check them before use.
    getBoardSharedLink: ({
      boardId,
      permission,
      teamId,
      boardType,
    }: BoardRef & Permitted & Partial<TeamRef> & Typed) =>
      api.json<Record<string, unknown>>({
        method: 'PUT',
        path: '/boards/share_link',
        query: { board_id: boardId, permission, team_id: teamId, board_type: boardType },
        needs: [boardId],
      }),

    // Shares its path with `getBoardSharedLink`; the method alone tells the two apart, PUT for the
    // link and DELETE to disable it.
    disableBoardSharedLink: ({ boardId, teamId }: BoardRef & Partial<TeamRef>) =>
      api.request({
        method: 'DELETE',
        path: '/boards/share_link',
        query: { board_id: boardId, team_id: teamId },
        needs: [boardId],
      }),

    requestBoardPermission: ({ boardId }: BoardRef) =>
      api.request({
        method: 'PUT',
        path: '/boards/request_board',
        query: { board_id: boardId },
        needs: [boardId],
      }),

    /** A short code with which others join for some minutes. */
    getWorkspaceBoardShareCode: async (boardId: string) => {
      // The board id is part of the path here, not of the query as in the other operations.
      const { code } = await api.json<{ code: string }>({
        method: 'POST',
        path: path`/boards/board/${boardId}/code`,
        isSafeTwice: true,
      });
      return code;
    },
  };
};
