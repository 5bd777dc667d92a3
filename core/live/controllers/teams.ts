import type { ApiAccess } from '../../api/api-access';
import type { AppDispatch } from '../../store/actions';
import { team } from '../../store/actions/team';
import type { TeamState } from '../../store/slices/team';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { SocketStages } from '../session/socket-state';
import { StateController } from './controller';

type Props = Pick<TeamState, 'teams' | 'activeTeamId'> & Pick<UiState, 'landingTeamId'>;

/** Makes sure that one of the user's teams is active, and that the live session is that team's. */
export class TeamsController extends StateController<Props> {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  protected readonly defaults: Props = { teams: [], activeTeamId: '', landingTeamId: '' };

  constructor(session: GuestSocketHandler, access: ApiAccess) {
    super();
    this.session = session;
    this.access = access;
    session.on('state_changed', ({ stage }) => {
      // Whoever was taken out of the active team, or has left it elsewhere, is turned away.
      if (stage === SocketStages.Stopped && session.props) void this.checkTeams();
    });
    // At the first connection they have only just come.
    let isFirst = true;
    session.on('resumed', (_, missed) => {
      if (missed === 'all' && !isFirst) void this.checkTeams();
      isFirst = false;
    });
  }

  /** The user may have joined or left teams while the live session was away. */
  private async checkTeams(): Promise<void> {
    const { status } = await this.access
      .getApi()
      .ping()
      .catch(() => ({ status: '' }));
    // A session that has run out is renewed first: any other request would end the sign-in.
    if (status === 'valid_session') this.session.props?.dispatch(team.sagaListTeams());
  }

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
      if (landingTeamId !== activeTeamId) this.restartSession();
    } else if (!isListed(activeTeamId)) {
      dispatch(team.setActiveTeamId(firstTeam.teamId));
      if (activeTeamId) this.restartSession();
    }
  }

  /** The session has the new team already: every dispatch reaches it at once. */
  private restartSession(): void {
    this.session.disconnect(false);
    this.session.connect();
  }
}
