/*
 * Tells the service which board is open, as a preference of the signed-in user. The state is first
 * cut down to the open board, the open channel and the user, and these are compared with the
 * previous values to decide whether a request is due.
 */
import type { ApiAccess } from '../../api/api-access';
import { isTemplatesChannel } from '../../model/channels/channel-kinds';
import { type UserProfile, UserTypes } from '../../model/people/user-profile';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

interface Props {
  activeBoardId: string;
  activeChannelId: string;
  user?: UserProfile;
}

/** Lets the service remember the board with which the user's next start begins. */
export class LastOpenBoardController extends StateController<Props> {
  private readonly access: ApiAccess;
  protected readonly defaults: Props = { activeBoardId: '', activeChannelId: '' };

  constructor(access: ApiAccess) {
    super();
    this.access = access;
  }

  protected mapProps({ auth, channel }: AppState): Props {
    return {
      activeBoardId: channel.activeBoard.boardId,
      activeChannelId: channel.activeChannelId,
      user: auth.result?.user,
    };
  }

  protected act({ activeBoardId, activeChannelId, user }: Props, previous: Props): void {
    // With no board open the identifier is empty and nothing is sent, so closing a board doesn't
    // wipe the stored one.
    if (!activeBoardId || activeBoardId === previous.activeBoardId) return;
    if (user?.userType !== UserTypes.NORMAL || isTemplatesChannel(activeChannelId)) return;
    this.access
      .getApi()
      .setUserPreference({ lastOpenBoard: activeBoardId })
      .catch(() => {});
  }
}
