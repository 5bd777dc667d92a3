import { Linking } from 'react-native';
import {
  askOnce,
  getApi,
  getServerConfig,
  Log,
  makePerformer,
  type Performing,
  refreshTeams,
  setActiveTeam,
} from '#core';
import { StorageManager } from '../data/settings';
import { T } from '../i18n';
import { showToast } from '../kit';
import { PORTAL_URL } from './portal-url';

/** Settles in any case; whoever waits gets the error of a failure, which the user knows of. */
const leaveTeam = (store: Performing, teamId: string): Promise<unknown> =>
  askOnce(`leave ${teamId}`, () => leave(store, teamId));

async function leave(store: Performing, teamId: string): Promise<unknown> {
  try {
    await getApi().leaveTeam({ teamId });
  } catch (error) {
    Log.error('leave team error', error);
    showToast(T('userflow-leave-team-failed'));
    return error;
  }
  refreshTeams(store, () => {
    const { teams, activeTeamId } = store.getState().team;
    const next = teams.find((team) => team.teamId !== teamId);
    // The user may have gone to another one meanwhile.
    if (activeTeamId === teamId && next) setActiveTeam(store, next.teamId);
  });
}

export const useLeaveTeam = makePerformer(leaveTeam);

/** The site on which workspaces are managed. */
export async function openPortal(path = ''): Promise<void> {
  const portal = PORTAL_URL[getServerConfig().name];
  if (!portal) return;
  try {
    await Linking.openURL(portal + path);
  } catch {
    Log.errorNR('The site on which workspaces are managed did not open.');
  }
}

/** The site learns from the address who comes; it is to be told to nobody else, nor logged. */
async function openTeamsPage(): Promise<void> {
  const token = await StorageManager.getAccessToken();
  return openPortal(`teams?token=${encodeURIComponent(token)}`);
}

export const useOnManagerTeamPress = () => openTeamsPage;
