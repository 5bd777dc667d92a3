import type { User } from '../../records/accounts';
import { type Board, Permission } from '../../records/boards';
import { boardPermission, folderPermission, isShared } from '../../records/rights';
import type { World } from '../../records/world';
import type { Guest } from '../guest';
import type { Live } from '../live';

/**
 * Whether the board can stand in one of the user's lists. A board that is open to the whole world
 * stands only in those of people who have something to do with it.
 */
export function isListed(world: World, board: Board, user: User): boolean {
  if (boardPermission(world, board, user) === Permission.NONE) return false;
  if (board.creatorId === user.id || isShared(board, user.id)) return true;
  if (board.teamId && world.teams.get(board.teamId)?.members.has(user.id)) return true;
  const folder = board.folderId && world.folders.get(board.folderId);
  if (folder && folderPermission(world, folder, user) !== Permission.NONE) return true;
  const use = board.uses.get(user.id);
  return use !== undefined && (use.openedAt > 0 || use.starred);
}

export const guestsListing = ({ world, guests }: Live, board: Board) =>
  [...guests].filter((guest) => isListed(world, board, guest.user));

export interface Sight {
  /** Those who could see it before, and still can. */
  readonly kept: readonly Guest[];
  readonly gained: readonly Guest[];
  readonly lost: readonly Guest[];
}

/** Who sees a board or folder, and who saw it as it was before. */
export function compareSight<Thing>(
  { guests }: Live,
  [thing, before]: readonly [Thing, Thing],
  isSeen: (thing: Thing, user: User) => boolean,
): Sight {
  const sight = { kept: [] as Guest[], gained: [] as Guest[], lost: [] as Guest[] };
  for (const guest of guests) {
    const saw = isSeen(before, guest.user);
    if (isSeen(thing, guest.user)) (saw ? sight.kept : sight.gained).push(guest);
    else if (saw) sight.lost.push(guest);
  }
  return sight;
}
