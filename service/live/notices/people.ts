/*
 * Turns changes to accounts and team membership into messages, or into cut connections. Everything
 * but a reset is aimed at the connections of the one user concerned; what colleagues see of that
 * user is handled by the presence code. Some handlers are empty because nothing has to be sent for
 * them.
 */
import * as pb from '#protocol';
import { TeamRole } from '../../records/teams';
import { avatarUrl } from '../../records/wire';
import { teamMessage } from '../envelopes';
import { guestsOf, tell } from '../live';
import { introduce } from '../presence';
import type { Notices } from './index';

const { TeamRole: Role } = pb.TeamUserEvent;

/**
 * Being a full Record, the table fails to compile when a role is added to TeamRole without its
 * counterpart here.
 */
const ROLES: Readonly<Record<TeamRole, pb.TeamUserEvent.TeamRole>> = {
  [TeamRole.OWNER]: Role.OWNER,
  [TeamRole.ADMIN]: Role.ADMIN,
  [TeamRole.EDITOR]: Role.EDITOR,
  [TeamRole.GUEST]: Role.GUEST,
};

export const peopleNotices = {
  /** Everybody is signed out, and must not look at records that are gone. */
  reset(live) {
    for (const { connection } of live.guests) connection.cut();
  },

  connectionsCut(live, { userId }) {
    for (const { connection } of guestsOf(live, userId)) connection.cut();
  },

  mailSent() {},

  /** The waiting device asks for its token by itself. */
  deviceApproved() {},

  profileChanged(live, { user }) {
    // A user may be connected several times, and each of these guests has a company of its own to
    // be introduced to.
    for (const guest of guestsOf(live, user.id)) introduce(live, guest);
  },

  memberChanged(live, { team, userId, role, isNew }) {
    const event = new pb.TeamUserEvent();
    // No user is found if the account is gone. A new member without one falls through to the plain
    // role assignment, which needs only the id.
    const user = live.world.users.get(userId);
    // A missing role means that the user no longer belongs to the team.
    if (role === undefined) {
      event.setRemoveUser(new pb.TeamUserEvent.RemoveUser().setUserId(userId));
    } else if (isNew && user) {
      const member = new pb.User()
        .setId(user.id)
        .setDisplayName(user.displayName)
        .setAvatarUrl(avatarUrl(live.world, user))
        .setEmail(user.email);
      event.setAddUser(new pb.TeamUserEvent.AddUser().setUser(member).setRole(ROLES[role]));
    } else {
      const assigned = new pb.TeamUserEvent.AssignUserRole().setUserId(userId);
      event.setAssignUserRole(assigned.setRole(ROLES[role]));
    }
    tell(
      live,
      guestsOf(live, userId),
      teamMessage(team.id, (notice) => notice.setTeamUserEvent(event)),
    );
  },
} satisfies Partial<Notices>;
