/*
 * Reads the teams from the state and switches or refreshes them. Both setActiveTeam and
 * refreshTeams pair a change of the store with a restart of the live session, and the store comes
 * first: the new team id is dispatched, or the list has arrived, before the socket is disconnected
 * and opened again.
 */
import { memoizeLast } from '../../base/memoize-last';
import { guestSocketHandler } from '../../live/session/guest-socket-handler';
import { isWorkspaceTeam, type TeamInfo, TeamRoles } from '../../model/people/team-info';
import { source } from '../../store/actions/source';
import { team } from '../../store/actions/team';
import { getActiveTeamOrMock, getPersonalTeam } from '../../store/selectors';
import { makePerformer, makeReader, type Performing } from '../make-accessor';

/**
 * Keeps the last result, so readers get the same array until the teams array itself is replaced.
 */
const workspacesAmong = memoizeLast((teams: TeamInfo[]) =>
  teams.filter(({ teamId }) => isWorkspaceTeam(teamId)),
);

export const useTeams = makeReader(({ team }) => team.teams);
export const useActiveTeamId = makeReader(({ team }) => team.activeTeamId);
export const useActiveTeam = makeReader(getActiveTeamOrMock);
export const useIsActiveWorkspace = makeReader((state) => getActiveTeamOrMock(state).isWorkspace);
export const usePersonalTeam = makeReader(getPersonalTeam);
export const useWorkspaceTeams = makeReader(({ team }) => workspacesAmong(team.teams));

/**
 * This filter builds a new array on each read; the shallow comparison in makeReader keeps the view
 * from drawing again while its members are the same.
 */
export const useWorkspaceTeamsNotGuest = makeReader(({ team }) =>
  workspacesAmong(team.teams).filter(({ role }) => role !== TeamRoles.GUEST),
);

/** The live session belongs to one team, so it is opened anew for another. */
export function setActiveTeam({ dispatch, getState }: Performing, teamId: string): void {
  // Stands before the early return, so choosing the workspace that is already active still sets
  // the source.
  if (isWorkspaceTeam(teamId)) dispatch(source.setSource('plim'));
  const { activeTeamId } = getState().team;
  if (teamId === activeTeamId) return;
  dispatch(team.setActiveTeamId(teamId));
  // With no team active before, only the id is set and the session is left alone.
  if (!activeTeamId) return;
  guestSocketHandler.disconnect(false);
  guestSocketHandler.connect();
}

export const useSetActiveTeam = makePerformer(setActiveTeam);

/** The callback given is called only when the teams have arrived. */
export function refreshTeams({ dispatch }: Performing, onDone?: () => void): void {
  dispatch(
    team.sagaListTeams(({ errMsg }) => {
      if (errMsg !== 'success') return;
      guestSocketHandler.disconnect(false);
      guestSocketHandler.reconnect();
      onDone?.();
    }),
  );
}

export const useRefreshTeams = makePerformer(refreshTeams);
