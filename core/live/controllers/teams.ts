import type { AppDispatch } from '../../store/actions';
import { team } from '../../store/actions/team';
import type { TeamState } from '../../store/slices/team';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import { guestSocketHandler } from '../session/guest-socket-handler';
import { StateController } from './controller';

type Props = Pick<TeamState, 'teams' | 'activeTeamId'> & Pick<UiState, 'landingTeamId'>;

/** Makes sure that one of the user's teams is active, and that the live session is that team's. */
export class TeamsController extends StateController<Props> {
  protected readonly defaults: Props = { teams: [], activeTeamId: '', landingTeamId: '' };

  protected mapProps({ team, ui }: AppState): Props {
    return {
      teams: team.teams,
      activeTeamId: team.activeTeamId,
      landingTeamId: ui.landingTeamId,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    const { teams, activeTeamId, landingTeamId } = props;
    const [firstTeam] = teams;
    if (teams === previous.teams || !firstTeam) return;

    const isListed = (id: string) => teams.some(({ teamId }) => teamId === id);
    if (landingTeamId && isListed(landingTeamId)) {
      dispatch(team.setActiveTeamId(landingTeamId));
      if (landingTeamId !== activeTeamId) restartSession();
    } else if (!isListed(activeTeamId)) {
      dispatch(team.setActiveTeamId(firstTeam.teamId));
      if (activeTeamId) restartSession();
    }
  }
}

/** The session handler has the new team already: every dispatch reaches it at once. */
function restartSession(): void {
  guestSocketHandler.disconnect(false);
  guestSocketHandler.connect();
}
