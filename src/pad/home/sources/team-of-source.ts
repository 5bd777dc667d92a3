import { useEffect } from 'react';
import {
  actions,
  getApi,
  getPersonalTeam,
  isPlimSource,
  makePerformer,
  mockTeam,
  OFFLINE_TEAM_ID,
  type Performing,
  setActiveTeam,
  usePersonalTeam,
  useTeams,
} from '#core';
import { useSource } from '../../boards/sources/use-sources';

/** Only boards of the service belong to workspaces; who has no team of their own gets one for others. */
function followSource(store: Performing): void {
  const { source, team } = store.getState();
  const others = team.teams.filter(({ teamId }) => teamId !== OFFLINE_TEAM_ID);
  if (!isPlimSource(source.source)) {
    const personalTeam = getPersonalTeam(store.getState());
    if (!personalTeam) {
      const offlineTeam = { ...mockTeam, teamId: OFFLINE_TEAM_ID };
      store.dispatch(actions.team.setTeams([...others, offlineTeam]));
    }
    setActiveTeam(store, personalTeam?.teamId ?? OFFLINE_TEAM_ID);
  } else if (others.length < team.teams.length) {
    store.dispatch(actions.team.setTeams(others));
    // The service knows no such team.
    getApi('plim').setState({ personalTeamId: getPersonalTeam(store.getState())?.teamId });
  }
}

const useFollowSource = makePerformer(followSource);

/** Keeps the active team in line with where boards are listed from. */
export function useTeamOfSource(): void {
  const { source } = useSource();
  const personalTeam = usePersonalTeam();
  const teams = useTeams();
  const follow = useFollowSource();
  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads them from the state.
  useEffect(() => follow(), [source, personalTeam, teams, follow]);
}
