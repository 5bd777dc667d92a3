import type { Change } from '../changes';
import type { User } from '../records/accounts';
import { type Board, Permission } from '../records/boards';
import { newId } from '../records/ids';
import { boardPermission, folderPermission } from '../records/rights';
import type { World } from '../records/world';

/**
 * Whoever knows the address of a picture sees it. So the pictures of a board get new ones when
 * somebody has lost sight of it.
 */
export function renewPictures(world: World): void {
  world.changes.listen((change) => {
    for (const board of hiddenBy(world, change)) {
      for (const page of board.pages) page.pictureId = newId();
      world.changes.emit({ kind: 'picturesRenewed', board });
    }
  });
}

/** The boards that the change may have hidden from somebody. */
function hiddenBy(world: World, change: Change): Board[] {
  switch (change.kind) {
    case 'boardGranted':
      return isClosed(world, change.board, change.userId, boardPermission) ? [change.board] : [];
    case 'boardChanged':
    case 'boardMoved':
      return isLost(world, change.board, change.before, boardPermission) ? [change.board] : [];
    case 'folderGranted':
      return isClosed(world, change.folder, change.userId, folderPermission)
        ? boardsIn(world, change.folder)
        : [];
    case 'folderChanged':
      return isLost(world, change.folder, change.before, folderPermission)
        ? boardsIn(world, change.folder)
        : [];
    case 'memberChanged':
      return change.role === undefined ? boardsIn(world, change.team) : [];
    default:
      return [];
  }
}

type PermissionOf<Thing> = (world: World, thing: Thing, user: User) => Permission;

/** Whether the user is shut out; who lost a share may still see what is open to others. */
function isClosed<Thing>(
  world: World,
  thing: Thing,
  userId: string,
  permission: PermissionOf<Thing>,
) {
  const user = world.users.get(userId);
  return !user || permission(world, thing, user) === Permission.NONE;
}

/** Whether somebody could see the thing as it was before, and no longer can. */
const isLost = <Thing>(
  world: World,
  thing: Thing,
  before: Thing,
  permission: PermissionOf<Thing>,
) =>
  [...world.users.values()].some(
    (user) =>
      permission(world, before, user) !== Permission.NONE &&
      permission(world, thing, user) === Permission.NONE,
  );

/** The boards of a folder or workspace. */
const boardsIn = ({ boards }: World, { id }: { readonly id: string }) =>
  [...boards.values()].filter(({ folderId, teamId }) => folderId === id || teamId === id);
