/*
 * Lists teams, lets the user create, join and leave them, and manages their members. Both listings
 * pass through `mapTeams`, so callers get mapped records in an array, whereas `createTeam` and
 * `getTeamMembers` hand on the service's answer unmapped.
 */
import { mapTeam, type TeamData } from '../../records/team';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { TeamRef } from '../refs';

/**
 * A missing list and `null` both come out as an empty array. `map` also passes the index, so a
 * second parameter added to `mapTeam` would receive it.
 */
const mapTeams = ({ teams }: { teams?: TeamData[] | null }) => ({
  teams: (teams ?? []).map(mapTeam),
});

export const teamOperations = (api: RequestFrame) => ({
  listTeams: async () => mapTeams(await api.json({ path: '/teams/teams' })),

  createTeam: ({ displayName }: { displayName: string }) =>
    api.json<Record<string, unknown>>({
      method: 'POST',
      path: '/teams/team',
      json: true,
      body: { display_name: displayName },
    }),

  leaveTeam: ({ teamId }: TeamRef) => api.delete({ path: path`/teams/team/${teamId}/leave` }),

  listTeamsInSameDomain: async () =>
    mapTeams(await api.json({ path: '/teams/teams-by-domain', json: true })),

  joinTeamByDomain: ({ teamId }: TeamRef) =>
    api.request({ method: 'POST', path: path`/teams/team/${teamId}/join-by-domain` }),

  /** Yields the service's answer only when it names a reason against the invitation. */
  inviteTeamMember: async ({ teamId, email }: TeamRef & { email: string }) => {
    const answer = await api.json<{ error?: unknown }>({
      method: 'POST',
      path: path`/teams/team/${teamId}/invite`,
      json: true,
      body: { email },
    });
    // Such a refusal resolves and does not reject, so callers have to test the value; a `catch`
    // alone would miss it.
    return answer.error ? answer : undefined;
  },

  getTeamMembers: ({ teamId }: TeamRef) =>
    api.json<Record<string, unknown>>({ path: path`/teams/team/${teamId}/users` }),

  removeTeamMember: ({ teamId, userId }: TeamRef & { userId: string }) =>
    api.delete({ path: path`/teams/team/${teamId}/user/${userId}` }),
});
