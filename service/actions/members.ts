import type { Team, TeamRole } from '../records/teams';
import type { World } from '../records/world';

/** Lets somebody in, or gives a member another role. */
export function setMember(world: World, team: Team, userId: string, role: TeamRole): void {
  const isNew = !team.members.has(userId);
  team.members.set(userId, role);
  world.changes.emit({ kind: 'memberChanged', team, userId, role, isNew });
}

export function removeMember(world: World, team: Team, userId: string): void {
  if (!team.members.delete(userId)) return;
  world.changes.emit({ kind: 'memberChanged', team, userId, role: undefined, isNew: false });
}
