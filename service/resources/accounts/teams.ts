/*
 * Lists the signed-in user's teams, renames the personal one and lets a member leave a workspace.
 * Membership is read from the `members` map of each team, where a user's id leads to the role. The
 * personal team has an id derived from the user's, so it is found without a search.
 */
import { removeMember } from '../../actions/members';
import { badRequest, forbidden } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { personalTeamId, type Team, TeamRole } from '../../records/teams';
import { teamRecord } from '../../records/wire';
import { findWorkspace } from '../find';

/** The personal team first, then the workspaces by name. */
function teamsOf({ world, user }: SignedInCall): Team[] {
  const personal = personalTeamId(user.id);
  return [...world.teams.values()]
    .filter((team) => team.members.has(user.id))
    .sort((a, b) => {
      // If either side is the personal team, names are not compared: it gives -1 when it is `a`
      // and 1 when it is `b`, so it comes first both ways.
      if (a.id === personal || b.id === personal) return a.id === personal ? -1 : 1;
      return a.name.localeCompare(b.name);
    });
}

export const teamRoutes = [
  signedIn('GET /teams/teams', (call) => ({
    teams: teamsOf(call).map((team) => teamRecord(call.world, team, call.user)),
  })),

  // Asked only by a client that found no team at all; a personal one always exists.
  signedIn('POST /teams/team', (call) => {
    const personal = call.world.teams.get(personalTeamId(call.user.id));
    if (!personal) throw badRequest('the personal team is missing');
    // An empty name keeps the present one, which `??` would not do.
    personal.name = call.body.text('display_name', 100) || personal.name;
    return teamRecord(call.world, personal, call.user);
  }),

  signedIn('DELETE /teams/team/:teamId/leave', (call) => {
    const team = findWorkspace(call, call.at.teamId, 'leave');
    // Leaving would take the owner out of the workspace's members while others stay.
    if (team.members.get(call.user.id) === TeamRole.OWNER) {
      throw forbidden('the owner may not leave the workspace');
    }
    removeMember(call.world, team, call.user.id);
  }),
];
