/*
 * Converts boards, folders and roles from protocol messages into the records that the store works
 * with. Boards and folders are seen through a viewer, whose id decides isCreator and whose role
 * and stars decide a board's permission and isStarred. Unknown values are met in two ways: a
 * board's share type that is not in its table throws, whereas a role that is not in its table
 * becomes GUEST. The functions keep no state.
 */
import * as pb from '#protocol';
import type { BoardInfo } from '../../model/boards/board-info';
import { canvasRestrictionUtils } from '../../model/boards/restrictions';
import { BoardPermissions, BoardShareTypes } from '../../model/boards/sharing';
import { SortTypes } from '../../model/boards/sort-types';
import { Sources } from '../../model/boards/sources';
import type { ChannelInfo, FolderShareTypes } from '../../model/channels/channel-info';
import { TeamRoles } from '../../model/people/team-info';
import type { GuestSocketProps } from '../session/guest-socket-props';

const { ShareType } = pb.Board;

/**
 * Keys are plain numbers, so a value that the table lacks can be looked up and gives undefined.
 */
const boardShareTypes: ReadonlyMap<number, BoardShareTypes> = new Map([
  [ShareType.PRIVATE, BoardShareTypes.PRIVATE],
  [ShareType.PUBLICVIEW, BoardShareTypes.PUBLIC_VIEW],
  [ShareType.PUBLICEDIT, BoardShareTypes.PUBLIC_EDIT],
  [ShareType.ANONEDIT, BoardShareTypes.ANON_EDIT],
  [ShareType.TEAMVIEW, BoardShareTypes.TEAM_VIEW],
  [ShareType.TEAMEDIT, BoardShareTypes.TEAM_EDIT],
]);

type Viewer = Pick<GuestSocketProps, 'userId' | 'teamRole' | 'starredBoardIds'>;

/** A workspace's board as the user sees it. One that is shared in an unknown way is refused. */
export function _protoToBoard(board: pb.Board, viewer: Viewer): BoardInfo {
  const shareType = boardShareTypes.get(board.getShareType());
  if (!shareType) throw new Error('Unknown Board Share Type');
  const isCreator = board.getCreator() === viewer.userId;
  const { READ, WRITE } = BoardPermissions;
  // Creation and edit times are multiplied by 1000, so 1700000000 becomes 1700000000000, while
  // expireAt stays as it came and marks the board as deleted when it isn't 0. The owner field
  // holds the team's id, but isOwner asks about the creator. Permission depends on the viewer's
  // role alone: READ for a GUEST, WRITE for the others.
  return {
    boardId: board.getId(),
    boardName: board.getBoardName(),
    source: Sources.PLIM,
    createdAt: board.getCreatedAt() * 1000,
    lastEditAt: board.getLastEditAt() * 1000,
    expireAt: board.getExpireAt(),
    pageCount: board.getPageCount(),
    isCreator,
    isOwner: isCreator,
    isStarred: viewer.starredBoardIds.has(board.getId()),
    isDeleted: board.getExpireAt() !== 0,
    thumbnailUrlV2: board.getThumbnailUrlV2(),
    previewUrlV2: board.getPreviewUrlV2(),
    backgroundColor: board.getBackgroundColor(),
    backgroundGrid: board.getBackgroundGrid(),
    folderId: board.getFolderId(),
    teamId: board.getTeamId(),
    owner: board.getTeamId(),
    shareType,
    permission: viewer.teamRole === TeamRoles.GUEST ? READ : WRITE,
    restrictedType: canvasRestrictionUtils.pbBoardToRestrictedType(board),
    restrictedWidth: board.getRestrictedWidth(),
    restrictedHeight: board.getRestrictedHeight(),
  };
}

export function _protoToFolder(folder: pb.Folder, { userId }: Pick<Viewer, 'userId'>): ChannelInfo {
  // Unlike a board's, a folder's createdAt is not multiplied, so it can't be compared directly
  // with lastEditAt, which is 1000 times as large.
  return {
    channelId: folder.getId(),
    name: folder.getName(),
    type: 'team_folder',
    creator: folder.getCreator(),
    isCreator: folder.getCreator() === userId,
    createdAt: folder.getCreatedAt(),
    // Lists show and sort folders by it; nobody has changed this one since.
    lastEditAt: folder.getCreatedAt() * 1000,
    teamId: folder.getTeamId(),
    sort: SortTypes.LASTVIEW,
    shareType: folder.getShareType() as FolderShareTypes,
  };
}

const { TeamRole } = pb.TeamUserEvent;

const teamRoles: ReadonlyMap<number, TeamRoles> = new Map([
  [TeamRole.OWNER, TeamRoles.OWNER],
  [TeamRole.ADMIN, TeamRoles.ADMIN],
  [TeamRole.EDITOR, TeamRoles.EDITOR],
]);

/**
 * The fallback gives the least access: _protoToBoard grants a GUEST just READ.
 */
export const toTeamRole = (role: pb.TeamUserEvent.TeamRole): TeamRoles =>
  teamRoles.get(role) ?? TeamRoles.GUEST;
