import type { BoardRecord } from '#native/offline';

type Test = (board: BoardRecord) => boolean;

export const isSmartChannel = (id: string) => id.startsWith('smart.');
export const isTrash = (id: string) => id === 'smart.DELETED_BOARDS';

const isWorkspace = (teamId = '') => teamId.startsWith('team.');

/**
 * Whether something is listed in a team's space: a workspace has its own, and all other teams stand
 * for the personal one. Only the service knows teams; other sources list everything everywhere.
 */
export const isInSpace =
  (teamId: string) =>
  ({ source, teamId: own = '' }: { readonly source?: string; readonly teamId?: string }) =>
    source !== 'plim' || (isWorkspace(teamId) ? own === teamId : !isWorkspace(own));

export const isInUse: Test = (board) => !board.isBoardDeleted && board.boardType !== 'template';

const isGranted: Test = ({ permission }) => permission !== 'none';

const openedLast = (a: BoardRecord, b: BoardRecord) => (b.openAt ?? 0) - (a.openAt ?? 0);

/** The boards of a smart channel, chosen as the service chooses them. */
export function boardsOfChannel(
  boards: readonly BoardRecord[],
  { channelId, teamId, userId }: { channelId: string; teamId: string; userId: string },
): BoardRecord[] {
  const inSpace = isInSpace(teamId);
  const isOwn: Test = ({ creatorId }) => creatorId === userId;
  switch (channelId) {
    case 'smart.RECENT':
      return boards.filter((board) => isInUse(board) && board.openAt).sort(openedLast);
    case 'smart.STARRED_BOARDS':
      return boards.filter((board) => isInUse(board) && board.isStarred);
    case 'smart.SHARED_WITH_ME':
      return boards.filter((board) => isInUse(board) && !isOwn(board) && isGranted(board));
    case 'smart.PRIVATE_BOARDS':
      return boards.filter((board) => isInUse(board) && isOwn(board) && inSpace(board));
    case 'smart.DELETED_BOARDS':
      return boards.filter((board) => board.isBoardDeleted && inSpace(board));
    case 'smart.TEMPLATES':
      return boards.filter(
        (board) =>
          board.boardType === 'template' &&
          !board.isBoardDeleted &&
          inSpace(board) &&
          (isWorkspace(board.teamId) || isOwn(board)),
      );
    default:
      // What others keep in a folder is there because the user can open that folder.
      return boards.filter(
        (board) =>
          isInUse(board) &&
          inSpace(board) &&
          (isWorkspace(board.teamId) || isOwn(board) || isGranted(board) || !!board.folderId),
      );
  }
}
