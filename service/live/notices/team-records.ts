/*
 * Builds the protocol's records of boards and folders for the events of a workspace. A board is
 * made for one particular user, since the folder it lies in is named only to those who may see
 * that folder. Fields that are absent in the records become an empty string or 0, so a receiver
 * has to read these as none.
 */
import * as pb from '#protocol';
import { restricted } from '../../actions/restrictions';
import type { User } from '../../records/accounts';
import { type Board, BoardShareType, Permission } from '../../records/boards';
import { seconds } from '../../records/clock';
import type { Folder } from '../../records/folders';
import { folderPermission } from '../../records/rights';
import { boardUrl } from '../../records/wire';
import type { World } from '../../records/world';

const { ShareType } = pb.Board;

/**
 * Every share type needs an entry here, or the file does not compile.
 */
const SHARE_TYPES: Readonly<Record<BoardShareType, pb.Board.ShareType>> = {
  [BoardShareType.PRIVATE]: ShareType.PRIVATE,
  [BoardShareType.PUBLIC_VIEW]: ShareType.PUBLICVIEW,
  [BoardShareType.PUBLIC_EDIT]: ShareType.PUBLICEDIT,
  [BoardShareType.ANON_EDIT]: ShareType.ANONEDIT,
  [BoardShareType.TEAM_VIEW]: ShareType.TEAMVIEW,
  [BoardShareType.TEAM_EDIT]: ShareType.TEAMEDIT,
};

/** A board as the events of its workspace carry it to one user. */
export function teamBoard(world: World, board: Board, user: User): pb.Board {
  // A board outside any folder and a folder that no longer exists both leave this without a
  // folder, and the message then carries an empty folder id.
  const folder = board.folderId && world.folders.get(board.folderId);
  // A user may have a right to the board but none to its folder. The folder's id is then held
  // back, while the rest of the board is sent as usual.
  const seesFolder = folder && folderPermission(world, folder, user) !== Permission.NONE;
  return restricted(new pb.Board(), board.restriction)
    .setId(board.id)
    .setBoardName(board.name)
    .setPageCount(board.pages.length)
    .setCreator(board.creatorId)
    .setCreatedAt(seconds(board.createdAt))
    .setLastEditAt(seconds(board.editedAt))
    .setPreviewUrlV2(boardUrl(world, board))
    .setThumbnailUrlV2(boardUrl(world, board))
    .setShareType(SHARE_TYPES[board.shareType])
    .setBackgroundColor(board.backgroundColor)
    .setBackgroundGrid(board.backgroundGrid)
    .setTeamId(board.teamId ?? '')
    .setFolderId(seesFolder ? folder.id : '')
    .setExpireAt(board.expiresAt === undefined ? 0 : seconds(board.expiresAt));
}

export const teamFolder = (folder: Folder): pb.Folder =>
  new pb.Folder()
    .setId(folder.id)
    .setName(folder.name)
    .setCreator(folder.creatorId)
    .setCreatedAt(seconds(folder.createdAt))
    .setTeamId(folder.teamId ?? '')
    .setShareType(folder.shareType);
