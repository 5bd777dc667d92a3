import type { User } from '../records/accounts';
import { personalTeamId } from '../records/teams';
import type { World } from '../records/world';
import { eraseBoard } from './trash';

/** Deletes an account with all that was only its own; its part in workspaces stays there. */
export function eraseUser(world: World, user: User): void {
  for (const board of world.boards.values()) {
    if (board.creatorId === user.id && board.teamId === undefined) eraseBoard(world, board);
    board.grants.delete(user.id);
  }
  for (const folder of world.folders.values()) {
    folder.members.delete(user.id);
    if (folder.creatorId !== user.id || folder.teamId !== undefined) continue;
    world.folders.delete(folder.id);
    world.changes.emit({ kind: 'folderErased', folder });
  }
  for (const team of world.teams.values()) team.members.delete(user.id);
  world.teams.delete(personalTeamId(user.id));
  // Sessions and tokens without a user open nothing.
  world.users.delete(user.id);
}
