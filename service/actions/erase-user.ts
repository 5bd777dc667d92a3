import type { User } from '../records/accounts';
import { personalTeamId } from '../records/teams';
import type { World } from '../records/world';
import { eraseBoard, eraseFolder } from './trash';

/** Deletes an account with all that was only its own; its part in workspaces stays there. */
export function eraseUser(world: World, user: User): void {
  for (const board of world.boards.values()) {
    if (board.creatorId === user.id && board.teamId === undefined) eraseBoard(world, board);
    board.grants.delete(user.id);
  }
  for (const folder of world.folders.values()) {
    folder.members.delete(user.id);
    if (folder.creatorId === user.id && folder.teamId === undefined)
      eraseFolder(world, folder, user);
  }
  for (const team of world.teams.values()) team.members.delete(user.id);
  world.teams.delete(personalTeamId(user.id));
  // Tokens without a user open nothing, but a session would still be taken for a valid one.
  for (const session of world.sessions.values()) {
    if (session.userId === user.id) world.sessions.delete(session.id);
  }
  world.users.delete(user.id);
}
