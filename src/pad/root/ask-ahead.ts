import { askAhead, getPersonalTeamFromTeams, SmartChannelIds } from '#core';
import { StorageManager } from '../data/settings';

/** Has the service look for what the home shows first while it still checks the stored sign-in. */
export async function askAheadForHome(): Promise<void> {
  if (!(await StorageManager.getAccessToken())) return;
  const { userId } = (await StorageManager.getAuthResult()).user;
  const own = getPersonalTeamFromTeams(await StorageManager.getTeams(userId));
  if (!own) return;

  const { teamId } = own;
  askAhead(userId, async (ahead) => {
    const listing = ahead.listTeams();
    void Promise.allSettled([
      // The sign-in asks for them twice.
      ahead.listTeams(),
      ahead.listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS, teamId }),
      ahead.listUserBoardRecords(),
    ]);
    // Nobody else is in a personal team.
    return (await listing).teams.some((team) => team.teamId === teamId);
  });
}
