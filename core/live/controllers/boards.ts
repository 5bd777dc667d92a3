/*
 * Reacts to changes of channel, team, source and board by dispatching the loads they call for.
 * mapProps gathers the values, and act compares them with the previous ones in a series of mostly
 * independent checks. Opening a board clears the old pages, points the API access at the board's
 * source and leaves a promise for the new pages with the session. Two session events, a resumed
 * connection and a composer event with attachments, reload what may have been missed in between.
 */
import type { ApiAccess } from '../../api/api-access';
import { Apps, appManager } from '../../base/app-manager';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { type BoardInfo, IdleBoard } from '../../model/boards/board-info';
import { isPlimSource, Sources } from '../../model/boards/sources';
import {
  isCustomChannel,
  isRecentChannel,
  isSearchChannel,
  isSmartChannels,
} from '../../model/channels/channel-kinds';
import { UserTypes } from '../../model/people/user-profile';
import type { ActionCallback, AppAction, AppDispatch } from '../../store/actions';
import { channel } from '../../store/actions/channel';
import { quill } from '../../store/actions/quill';
import { ui } from '../../store/actions/ui';
import type { ChannelState } from '../../store/slices/channel';
import type { QuillState } from '../../store/slices/quill';
import type { SourceState } from '../../store/slices/source';
import type { TeamState } from '../../store/slices/team';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import { NetStatuses } from '../../store/vocabulary/session';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { StateController } from './controller';
import { hasNewTeam } from './has-new-team';

declare module '../../base/events/event-bus' {
  interface BusEvents {
    set_loading: [isLoading: boolean];
  }
}

type Props = Pick<ChannelState, 'activeChannelId' | 'activeBoard'> &
  Pick<TeamState, 'teams' | 'activeTeamId'> &
  Pick<SourceState, 'source'> &
  Pick<QuillState, 'pages'> &
  Pick<UiState, 'netStatus'>;

/** Loads the boards of the list in view, and the pages of the board that opens. */
export class BoardsController extends StateController<Props> {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  protected readonly defaults: Props = {
    activeChannelId: '',
    activeBoard: IdleBoard,
    teams: [],
    activeTeamId: '',
    source: Sources.PLIM,
    pages: [],
    netStatus: NetStatuses.Valid,
  };

  constructor(session: GuestSocketHandler, access: ApiAccess) {
    super();
    this.session = session;
    this.access = access;
    session.on('resumed', (sessionProps, missed) => {
      // The list is reloaded only if everything was missed, but an open board on the service is
      // brought up to date after every resumption.
      if (missed === 'all') catchUpWithList(this.props, sessionProps);
      if (isOnService(this.props)) sessionProps.dispatch(channel.sagaUpdateActiveBoard());
    });
    // Until the service knows that the board is open, it tells nobody here what happens on it.
    session.on('composer_event', (event) => {
      // Composer events without attachments are passed over, and so are those that come while the
      // session has no props.
      if (session.props && event.getAttachments()) catchUpWithBoard(this.props, session.props);
    });
  }

  protected mapProps({ channel, team, source, quill, ui }: AppState): Props {
    return {
      activeChannelId: channel.activeChannelId,
      activeBoard: channel.activeBoard,
      teams: team.teams,
      activeTeamId: team.activeTeamId,
      source: source.source,
      pages: quill.pages,
      netStatus: ui.netStatus,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    const { activeChannelId, activeTeamId, activeBoard } = props;
    const isOtherTeam = activeTeamId !== previous.activeTeamId;
    const isOtherChannel = activeChannelId !== previous.activeChannelId;

    // A channel that changes together with the team is left to the check on smart channels below.
    // Custom channels are not loaded here.
    if (!isOtherTeam && isOtherChannel && activeChannelId && !isCustomChannel(activeChannelId)) {
      // The starred boards are loaded when the first channel appears, not at each later change of
      // channel.
      if (!previous.activeChannelId) dispatch(channel.sagaLoadStarredBoards());
      loadBoards(props, dispatch);
    }
    if (props.source !== previous.source && activeChannelId) {
      dispatch(channel.sagaLoadStarredBoards());
      loadBoards(props, dispatch);
    }
    // Compares ids, not objects: new details of the same board do not open it again.
    if (activeBoard.boardId && activeBoard.boardId !== previous.activeBoard.boardId) {
      this.openBoard(props, dispatch);
      // The list that it was opened from may be older than what has become of the board.
      if (isOnService(props)) dispatch(channel.sagaUpdateActiveBoard());
    } else if (hasNewPages(props, previous)) {
      loadFrames(props, dispatch);
    }
    // The user may be back in the workspace through which the open board was shared.
    if (
      isOnService(props) &&
      previous.teams.length > 0 &&
      hasNewTeam(props.teams, previous.teams)
    ) {
      dispatch(channel.sagaUpdateActiveBoard());
    }
    // Compares the arrays by identity, so any new teams array reloads a recent channel, even one
    // with equal content.
    if (props.teams !== previous.teams && isRecentChannel(activeChannelId)) {
      loadBoards(props, dispatch);
    }
    // Both ids must be set: the first team to become active does not cause a load here.
    if (previous.activeTeamId && activeTeamId && isOtherTeam && isSmartChannels(activeChannelId)) {
      loadBoards(props, dispatch);
    }
  }

  private openBoard({ activeBoard, source, netStatus }: Props, dispatch: Dispatch): void {
    const { boardId } = activeBoard;
    // Taken once, so that the source and the local record get the same time.
    const openAt = new Date();
    // Emptied before the new pages arrive. hasNewPages ignores a change that starts from an empty
    // list, so the first pages of this board do not look like additions.
    dispatch(quill.setPages([], ''));
    dispatch(quill.setActivePageId(''));
    // A board that names no source counts as one of PLIM.
    this.access.setBoardSource(activeBoard.source || Sources.PLIM, boardId);
    dispatch(ui.setDriveSyncState('idle'));
    EventBus.default.emit('set_loading', false);
    if (!isPlimSource(source)) {
      // The service notes by itself when a board is opened; the other sources must be told.
      this.access
        .getApi()
        .updateBoard({ boardId, openAt: openAt.toISOString() })
        .catch(() => {});
    }
    dispatch(channel.addOrUpdateBoardRecords([{ boardId, openAt }]));
    // Lets the session wait until the source has answered the request for the pages.
    this.session.expectedPages = loadPages(activeBoard, netStatus, dispatch);
  }
}

/** Copies come with the frames of their originals. */
function hasNewPages({ pages }: Props, previous: Props): boolean {
  // The same array means no change, and going from an empty list to a filled one is a first load.
  if (pages === previous.pages || previous.pages.length === 0) return false;
  const known = new Set(previous.pages.map(({ pageId }) => pageId));
  // From [a, b] to [a, b, c] is true; removing b or changing the order is false, since each id is
  // known already.
  return pages.some(({ pageId }) => !known.has(pageId));
}

type Dispatch = (action: AppAction) => unknown;

/**
 * Reloads the list after a gap, but only for the PLIM source and for a channel that is neither
 * custom nor a search.
 */
function catchUpWithList(props: Props, { dispatch, userType }: GuestSocketProps): void {
  const { activeBoard, activeChannelId, source } = props;
  const isListShown =
    activeChannelId && !isCustomChannel(activeChannelId) && !isSearchChannel(activeChannelId);
  // On a board device a new list could take the place of the open board.
  const keepsList = userType === UserTypes.DEVICE && activeBoard.boardId;
  if (isPlimSource(source) && isListShown && !keepsList) {
    dispatch(channel.sagaLoadStarredBoards(true));
    dispatch(channel.sagaLoadBoards(undefined, true));
  }
}

function catchUpWithBoard(props: Props, { dispatch }: GuestSocketProps): void {
  // For a board of another source, neither pages nor frames are loaded, since loadFrames makes the
  // same check.
  if (isOnService(props)) dispatch(channel.sagaLoadPages(props.activeBoard, undefined, true));
  loadFrames(props, dispatch);
}

/** Only the service keeps frames. */
function loadFrames(props: Props, dispatch: Dispatch): void {
  if (isOnService(props)) dispatch(quill.sagaLoadBoardFrames(undefined, true));
}

/**
 * Goes by the source of the open board, which can differ from the source of the list in view.
 */
const isOnService = ({ activeBoard }: Props) =>
  activeBoard.boardId !== '' && isPlimSource(activeBoard.source);

function loadBoards({ activeChannelId }: Props, dispatch: Dispatch): void {
  // The search view fills its list by itself.
  if (!isSearchChannel(activeChannelId)) dispatch(channel.sagaLoadBoards(() => {}));
}

/** Comes to its end with the answer of the board's source. */
function loadPages(board: BoardInfo, netStatus: NetStatuses, dispatch: Dispatch): Promise<void> {
  // Uses the network status from the moment of opening. A failure while the network was valid is
  // not announced here.
  const callback: ActionCallback = ({ errMsg }) => {
    if (errMsg === 'failed' && netStatus !== NetStatuses.Valid) {
      EventBus.default.emit(EventNames.LOCAL_PAGE_FAILED);
    }
  };
  // The pad also asks for its local pages, and does so first. Their answer does not settle the
  // promise below, but a failure is announced by the same rule.
  if (appManager.getApp() === Apps.PAD) dispatch(channel.sagaLoadLocalPages(board, callback));
  // Resolves after a failure too and never rejects, so whoever waits for it learns that the answer
  // is in, not that pages came.
  return new Promise((resolve) => {
    const onListed: ActionCallback = (result) => {
      // Runs before resolve, so a failure has been announced by the time the waiting code goes on.
      callback(result);
      resolve();
    };
    dispatch(channel.sagaLoadPages(board, onListed));
  });
}
