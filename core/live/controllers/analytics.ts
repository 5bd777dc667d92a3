/*
 * Reports the user, the team and the start and end of presentations to analytics. mapProps reduces
 * the app state to the few values that matter, and act compares them with the previous ones and
 * reports only what differs. Traits, identity and presentation are checked independently, so one
 * change of state can cause several reports.
 */
import { RudderStackReporter, rudderIdentify } from '../../api/analytics';
import { IdleBoard } from '../../model/boards/board-info';
import { UserTypes } from '../../model/people/user-profile';
import type { ChannelState } from '../../store/slices/channel';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

interface Props {
  userId: string;
  userType: UserTypes;
  /** The first workspace, or the personal team of a user without one. */
  teamId: string;
  presentationOn: UiState['presentationOn'];
  activeBoard: ChannelState['activeBoard'];
}

/** Tells analytics who uses the client, and when somebody presents. */
export class AnalyticsController extends StateController<Props> {
  protected readonly defaults: Props = {
    userId: '',
    userType: UserTypes.NORMAL,
    teamId: '',
    presentationOn: false,
    activeBoard: IdleBoard,
  };

  protected mapProps({ auth, team: { teams }, ui, channel }: AppState): Props {
    // Without a signed-in user the id is empty, and act identifies nobody.
    const { userId = '', userType = UserTypes.NORMAL } = auth.result?.user ?? {};
    // The first workspace wins wherever it stands; without one, the last team is taken. An empty
    // list gives an empty team id.
    const reported = teams.find(({ isWorkspace }) => isWorkspace) ?? teams.at(-1);
    return {
      userId,
      userType,
      teamId: reported?.teamId ?? '',
      presentationOn: ui.presentationOn,
      activeBoard: channel.activeBoard,
    };
  }

  protected act(props: Props, previous: Props): void {
    const { userId, userType, teamId, presentationOn, activeBoard } = props;
    if (teamId !== previous.teamId) rudderIdentify.updateTraits({ teamId });
    // Signing out empties the id and is not reported here. A change of user type alone is not
    // reported either.
    if (userId && userId !== previous.userId) rudderIdentify.identify(userId, { userType });

    // Anything that has to run on every change must stand above this return.
    if (presentationOn === previous.presentationOn) return;
    const { presentationStart, presentationEnd } = RudderStackReporter.presentationReporter;
    const report = presentationOn ? presentationStart : presentationEnd;
    // Start and end both carry the board as it is in the new props.
    report({ boardId: activeBoard.boardId, pageCount: activeBoard.pageCount });
  }
}
