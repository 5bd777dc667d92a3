import { Linking } from 'react-native';
import {
  getApi,
  getServerConfig,
  Log,
  makePerformer,
  type Performing,
  refreshTeams,
  setActiveTeam,
} from '#core';
import { T } from '../i18n';
import { showToast } from '../kit';
import { PORTAL_URL } from './portal-url';

/** Settles in any case; whoever waits gets the error of a failure, which the user knows of. */
async function leaveTeam(store: Performing, teamId: string): Promise<unknown> {
  const { teams, activeTeamId } = store.getState().team;
  try {
    await getApi().leaveTeam({ teamId });
  } catch (error) {
    Log.error('leave team error', error);
    showToast(T('userflow-leave-team-failed'));
    return error;
  }
  const next = teams.find((team) => team.teamId !== teamId);
  refreshTeams(store, () => {
    if (activeTeamId === teamId && next) setActiveTeam(store, next.teamId);
  });
}

export const useLeaveTeam = makePerformer(leaveTeam);

/** The site asks for a sign-in of its own: an address is no place for a token. */
function openPortal(): void {
  const address = PORTAL_URL[getServerConfig().name];
  if (address) Linking.openURL(address).catch((error) => Log.errorNR(error));
}

export const useOnManagerTeamPress = () => openPortal;
