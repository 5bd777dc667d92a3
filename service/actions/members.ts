import type { Team, TeamRole } from '../records/teams';
import type { World } from '../records/world';
import { revokeFolder } from './shares';

/** Lets somebody in, or gives a member another role. */
export function setMember(world: World, team: Team, userId: string, role: TeamRole): void {
  const isNew = !team.members.has(userId);
  team.members.set(userId, role);
  world.changes.emit({ kind: 'memberChanged', team, userId, role, isNew });
}

/** Ends their shares of the workspace's folders, too: who comes back later is invited anew. */
export function removeMember(world: World, team: Team, userId: string): void {
  if (!team.members.delete(userId)) return;
  for (const folder of world.folders.values()) {
    if (folder.teamId === team.id) revokeFolder(world, folder, userId);
  }
  world.changes.emit({ kind: 'memberChanged', team, userId, role: undefined, isNew: false });
}
