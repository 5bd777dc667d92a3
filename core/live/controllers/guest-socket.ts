/*
 * Reports this user's channel, board, page, action and viewport to the service over the live
 * session. While the session is welcomed, each store update is compared with the previous props
 * and only the differences are sent, the viewport after a delay. A new welcome instead sends the
 * current place as a whole, by comparing it with the defaults, and takes up leading or following
 * again. The change functions at the end turn two sets of props into one message, or into
 * undefined when there is nothing to tell.
 */
import * as pb from '#protocol';
import { debounce } from '../../base/async/rate-limits';
import { EventBus } from '../../base/events/event-bus';
import { IdleBoard, isOfflineBoard } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import type { AppDispatch, Viewport } from '../../store/actions';
import type { ChannelState } from '../../store/slices/channel';
import type { QuillState } from '../../store/slices/quill';
import type { AppState } from '../../store/state';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { followMessage, leadingOf, type Spotlight, spotlightMessage } from '../session/leading';
import { StateController } from './controller';

/** Wants to know of a board before the service does. */
export interface BoardPageModule {
  setBoardSource(source: BoardSource): void;
  setActiveBoardId(boardId: string): PromiseLike<unknown>;
}

declare module '../../base/events/event-bus' {
  interface BusEvents {
    /** While this user had no connection, somebody else has begun to present. */
    presentation_replaced: [];
  }
}

const { PRESENTATION } = pb.SetSpotlightAction.Type;

/** Milliseconds in which the service mostly tells a new guest who presents. */
const UNTIL_HEARD = 1000;

type Props = Pick<ChannelState, 'activeBoard' | 'activeChannelId' | 'channels'> &
  Pick<QuillState, 'activePageId' | 'viewport'> & {
    guestAction: pb.GuestAction;
    leading: ReturnType<typeof leadingOf>;
  };

/** Hands the state to the live session, and tells the service where this user is. */
export class GuestSocketController extends StateController<Props> {
  private readonly session: GuestSocketHandler;
  protected readonly defaults: Props = {
    activeBoard: IdleBoard,
    activePageId: '',
    activeChannelId: '',
    channels: [],
    viewport: { pageId: '', boardId: '', left: 0, top: 0, right: 0, bottom: 0 },
    // No action at all, so that the first real one is news.
    guestAction: -1,
    leading: { followeeId: '', spotlight: undefined, isReplaced: false },
  };
  /**
   * Optional: without it, a change of board is announced at once.
   */
  boardPageModule?: BoardPageModule;
  /**
   * Of viewports that follow each other quickly, only the last is sent, after a second of rest.
   * The check is by identity, so after a reset, when the props are the defaults again, a waiting
   * viewport is dropped.
   */
  private readonly sendViewport = debounce((viewport: Viewport) => {
    // Another user may have come meanwhile.
    if (viewport === this.props.viewport) this.send(viewportChange(viewport));
  }, 1000);

  constructor(session: GuestSocketHandler) {
    super();
    this.session = session;
    // On a new connection the service knows nothing of this guest.
    session.on('state_changed', ({ welcomed }) => {
      if (welcomed) this.introduce();
    });
  }

  /**
   * Comparing with the defaults makes every id that is set count as changed. This also covers what
   * changed while there was no connection, as `act` sends nothing then and doesn't make up for it
   * later.
   */
  private introduce(): void {
    const { viewport, activeBoard, leading } = this.props;
    this.send(channelChange(this.props, this.defaults));
    this.send(boardChange(this.props, this.defaults));
    // The viewport can still belong to another board than the active one; then it isn't sent.
    if (viewport.boardId && viewport.boardId === activeBoard.boardId) {
      this.send(viewportChange(viewport));
    }
    // The id is kept for the timer, which must recognise this visit a second later.
    const { myGuestId } = this.session;
    const { followeeId, spotlight } = leading;
    if (spotlight?.type === PRESENTATION)
      setTimeout(() => this.presentAgain(myGuestId), UNTIL_HEARD);
    else if (spotlight) this.lead(spotlight);
    if (followeeId) this.session.send(followMessage(myGuestId, followeeId));
  }

  private lead(spotlight: Omit<Spotlight, 'guestId'>): void {
    const { myGuestId: guestId } = this.session;
    this.session.send(spotlightMessage(true, { guestId, ...spotlight }));
  }

  /** Unless somebody else has begun meanwhile: the last one to tell would count as the only one. */
  private presentAgain(guestId: string): void {
    // Read anew after the wait, because the presentation may have ended or been replaced in that
    // second.
    const { spotlight, isReplaced } = this.props.leading;
    // If the connection was lost or the guest id has changed, this timer does nothing; the next
    // welcome starts its own.
    const isSameVisit = this.session.welcomed && this.session.myGuestId === guestId;
    if (!isSameVisit || spotlight?.type !== PRESENTATION) return;
    if (isReplaced) EventBus.default.emit('presentation_replaced');
    else this.lead(spotlight);
  }

  override onUpdate(dispatch: AppDispatch, state: AppState): void {
    // The session gets the new state before `act` sends anything through it.
    this.session.onStoreUpdate(dispatch, state);
    super.onUpdate(dispatch, state);
  }

  override reset(): void {
    // The props are cleared first, so nothing of the old user is left in them when the session
    // forgets that user.
    super.reset();
    this.session.forgetUser();
  }

  protected mapProps(state: AppState): Props {
    const { channel, quill } = state;
    return {
      activeBoard: channel.activeBoard,
      activePageId: quill.activePageId,
      activeChannelId: channel.activeChannelId,
      channels: channel.channels,
      viewport: quill.viewport,
      guestAction: quill.guestAction,
      leading: leadingOf(state),
    };
  }

  protected act(props: Props, previous: Props): void {
    // The props already count as seen at this point, so what is skipped here is left to
    // `introduce`.
    if (!this.session.welcomed || this.session.isMocked) return;
    const { boardId, source } = props.activeBoard;
    if (this.boardPageModule && boardId && boardId !== previous.activeBoard.boardId) {
      // The module gets the source before the id, and the service hears of the board only after
      // the module's promise is fulfilled. The announcement uses the props of this call, since
      // `this.props` may be newer by then.
      this.boardPageModule.setBoardSource(source);
      this.boardPageModule.setActiveBoardId(boardId).then(() => this.announce(props, previous));
    } else {
      this.announce(props, previous);
    }
  }

  private announce(props: Props, previous: Props): void {
    this.send(channelChange(props, previous));
    this.send(actionChange(props, previous));
    // Compared by identity: a new viewport object counts as a change even if its numbers are
    // equal.
    if (props.viewport !== previous.viewport) this.sendViewport(props.viewport);
    this.send(boardChange(props, previous));
    // However it has ended: whom they followed would go on counting them.
    if (previous.leading.followeeId && !props.leading.followeeId) {
      // An empty followee ends the following. Changing from one followee straight to another sends
      // nothing here.
      this.session.send(followMessage(this.session.myGuestId, ''));
    }
  }

  private send(change: Change | undefined): void {
    if (change) this.session.send(makePlimMessage({ guestEvent: makeGuestEvent(change) }));
  }
}

type Change = Parameters<typeof makeGuestEvent>[0];

function channelChange({ activeChannelId, channels }: Props, previous: Props): Change | undefined {
  if (!activeChannelId || activeChannelId === previous.activeChannelId) return undefined;
  // A channel that isn't in the list is reported as a channel, not as a folder.
  const active = channels.find(({ channelId }) => channelId === activeChannelId);
  return active?.type === 'folder'
    ? { setGuestFolder: new pb.SetGuestFolder().setFolderId(activeChannelId) }
    : { setGuestChannel: new pb.SetGuestChannel().setChannelId(activeChannelId) };
}

function actionChange(
  { activeBoard: { boardId }, guestAction }: Props,
  previous: Props,
): Change | undefined {
  // An action is told together with its board, so without a board there is nothing to send. A
  // change of board alone doesn't repeat the action.
  if (!boardId || guestAction === previous.guestAction) return undefined;
  const setGuestAction = new pb.SetGuestAction().setGuestAction(guestAction).setBoardId(boardId);
  return { setGuestAction };
}

function viewportChange(viewport: Viewport): Change {
  const updateGuestViewport = new pb.UpdateGuestViewport()
    .setPageId(viewport.pageId)
    .setBoardId(viewport.boardId)
    .setLeft(viewport.left)
    .setTop(viewport.top)
    .setRight(viewport.right)
    .setBottom(viewport.bottom);
  return { updateGuestViewport };
}

function boardChange({ activeBoard, activePageId }: Props, previous: Props): Change | undefined {
  const { boardId } = activeBoard;
  const isOtherBoard = boardId !== previous.activeBoard.boardId;
  const isOtherPage = activePageId !== previous.activePageId;
  // The service doesn't know the boards of the device: to others, this guest is on none.
  const isHidden = isOfflineBoard(boardId);
  // On an offline board, turning pages sends nothing; only entering it is told, with both ids
  // empty.
  if (!isOtherBoard && (isHidden || !isOtherPage)) return undefined;
  // Going from page p1 of board a to page p2 of board b sends b and p2; turning from p2 to p3
  // there sends b and p3. If the board changes while the page id is still the old one, the page is
  // left empty, and the new page follows with its own change.
  const setGuestBoard = new pb.SetGuestBoard()
    .setBoardId(isHidden ? '' : boardId)
    .setPageId(isOtherPage && !isHidden ? activePageId : '');
  return { setGuestBoard };
}
