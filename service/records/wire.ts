import type { User } from './accounts';
import { isWorkspace, type Team } from './teams';
import type { World } from './world';

const isoDate = (time: number) => new Date(time).toISOString();

export const avatarUrl = (world: World, user: User) =>
  `${world.origin}/pictures/users/${user.id}?v=${user.avatarVersion}`;

export const userRecord = (world: World, user: User) => ({
  user_id: user.id,
  email: user.email,
  avatar_url: avatarUrl(world, user),
  display_name: user.displayName,
  user_type: user.type,
  plan: user.plan,
  created_at: isoDate(user.createdAt),
  allow_limit_share_by_domain: false,
  limit_share_by_domain_display: '',
});

export const teamRecord = (world: World, team: Team, user: User) => ({
  team_id: team.id,
  display_name: team.name,
  // The client appends "&scale_denom=…" to the address of a workspace's icon.
  icon_url: isWorkspace(team) ? `${world.origin}/pictures/teams/${team.id}?v=1` : '',
  role: team.members.get(user.id),
});
