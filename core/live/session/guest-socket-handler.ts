import * as pb from '#protocol';
import type { ApiAccess } from '../../api/api-access';
import { apiAccess } from '../../api/current-api';
import { serviceSigns } from '../../base/async/another-try';
import { EventEmitter } from '../../base/events/event-emitter';
import { Log } from '../../base/logging/log';
import { isOfflineId } from '../../model/boards/board-info';
import { createAvatar } from '../../model/guests/create-avatar';
import { guestManager } from '../../model/guests/guest-manager';
import { makeComposerEvent } from '../../model/messages/composer-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import type { AppDispatch } from '../../store/actions';
import { team } from '../../store/actions/team';
import { ui } from '../../store/actions/ui';
import type { AppState } from '../../store/state';
import { VersionStatues } from '../../store/vocabulary/session';
import type { LiveConnection } from '../connection/live-connection';
import { AnnotationEventHandler } from '../events/annotations';
import { ComposerEventHandler } from '../events/board';
import { ControlEventHandler } from '../events/control';
import { FolderEventHandler } from '../events/folders';
import { FrameEventHandler } from '../events/frames';
import type { LiveEventHandler } from '../events/live-event-handler';
import { PageEventHandler } from '../events/pages';
import { PresenceEventHandler } from '../events/presence';
import { TeamEventHandler } from '../events/team';
import { UserBoardsEventHandler } from '../events/user-boards';
import { UserEventHandler } from '../events/user-folders';
import { ConnectionAttempt } from './connection-attempt';
import { type GuestSocketProps, mapGuestSocketProps, updateBatcher } from './guest-socket-props';
import { SocketStages, type SocketState } from './socket-state';
import { takeOwnProfile } from './take-own-profile';

interface SessionEvents {
  state_changed: [state: SocketState];
  add_guest: [guestId: string];
  delete_guest: [guestId: string];
  composer_event: [event: pb.ComposerEvent, envelope: pb.PlimMessage];
  ctrl_composer_ack: [ack: pb.ControlEvent.ComposerAck, event: pb.ControlEvent];
  guest_live_event: [action: pb.SetLiveAction];
  pages_snapshot: [snapshot: pb.PagesSnapshot, boardId: string];
  /** The session is there, or back: nobody repeats what the service told while there was no connection. */
  resumed: [props: GuestSocketProps, missed: MissedChanges];
}

const folderEvents = [
  'user_add_folders',
  'user_delete_folders',
  'user_folder_action',
  'update_folder',
  'share_folder_to_user',
  'unshare_folder_from_user',
  'team_add_folder',
  'team_delete_folder',
] as const;

/** Another team's boards are listed anyway when the user goes there; the open board stays open. */
type MissedChanges = 'all' | 'of the board';

/** Milliseconds until a team's lists are too old for what the session tells from then on. */
const LONGEST_OPENING = 1000;

/**
 * The live session of the signed-in user: one connection, kept for the active team, over which the
 * service tells who is there and what changes, and over which this client tells its own place.
 */
export class GuestSocketHandler extends EventEmitter<SessionEvents> {
  private readonly access: ApiAccess;
  /** The state as the update handler handed it over last. */
  props?: GuestSocketProps;
  socket?: LiveConnection;
  /** Counts what was told of folders: a list that was asked for before it is out of date. */
  folderNews = 0;
  /** Comes to its end with the list of pages that the user waits for since the board was opened. */
  expectedPages?: Promise<void>;
  /** Given by each welcome; the last one stays readable while there is no connection. */
  myGuestId = '';
  private state: SocketState = { stage: SocketStages.Stopped, welcomed: false, isMocked: false };
  private version = '';
  private attempt?: ConnectionAttempt;
  /** The team that the last connection was made for. */
  private teamId = '';
  /** Lists are asked for before the service knows of this client and tells it what changes. */
  private missed?: MissedChanges = 'all';
  /** The service closed the last connection without a welcome; it isn't asked again at once. */
  private wasTurnedAway = false;
  private eventHandlers: LiveEventHandler[] = [];
  /** When the user last moved a page. What the service tells next may be from before. */
  pagesMovedAt = 0;
  /** Pages that were moved while the service didn't listen. */
  private untoldMoves: { boardId: string; pageId: string; insertAtId: string }[] = [];

  constructor(access = apiAccess) {
    super();
    this.access = access;
    this.reset();
  }

  reset(): void {
    this.props = undefined;
    this.socket = undefined;
    this.eventHandlers = [
      new PresenceEventHandler(this),
      new UserBoardsEventHandler(),
      new UserEventHandler(this, this.access),
      new FolderEventHandler(),
      new TeamEventHandler(),
      new ControlEventHandler(),
      new PageEventHandler(this, this.access),
      new ComposerEventHandler(),
      new AnnotationEventHandler(),
      new FrameEventHandler(),
    ];
    this.setState(SocketStages.Stopped);
  }

  get stage(): SocketStages {
    return this.state.stage;
  }

  get welcomed(): boolean {
    return this.state.welcomed;
  }

  get isMocked(): boolean {
    return this.state.isMocked;
  }

  /** Tells the service what this client's canvas can draw. */
  set canvasVersion(version: string) {
    this.version = version;
  }

  on<Name extends keyof SessionEvents>(
    name: Name,
    listener: (...values: SessionEvents[Name]) => void,
  ): void {
    this.addListener(name, listener);
  }

  onStoreUpdate(dispatch: AppDispatch, state: AppState): void {
    const props = mapGuestSocketProps(dispatch, state);
    this.props = props;
    for (const handler of this.eventHandlers) handler.updateProps(props);
  }

  /** Or the session could be opened again for a user who has signed out, and go on asking for them. */
  forgetUser(): void {
    this.untoldMoves = [];
    if (!this.props) return;
    this.props = undefined;
    for (const handler of this.eventHandlers) handler.updateProps(undefined);
    updateBatcher.forget();
  }

  connect(): void {
    if (this.attempt) {
      Log.info('Websocket is connecting now, do not execute connect again');
    } else if (!this.props) {
      this.refuse('Update socket props before connect. From GuestSocketController');
    } else if (!this.version) {
      this.refuse(`Connect with invalid canvasVersion [${this.version}]`);
    } else if (!this.props.teamId) {
      this.refuse(`Connect with invalid teamId [${this.props.teamId}]`);
    } else {
      this.teamId = this.props.teamId;
      void this.run(new ConnectionAttempt(this.access, this.props, this.version));
    }
  }

  reconnect(): void {
    if (this.props) this.connect();
    else {
      Log.info(
        `Give up reconnect because of websocket is connected(${Boolean(this.socket)}) or props is null(true)`,
      );
    }
  }

  /** Without `emitStopped` nobody is told, because another connection follows at once. */
  disconnect(emitStopped = true): void {
    if (!this.attempt && !this.socket) return;
    this.attempt?.end();
    this.attempt = undefined;
    this.release()?.close();
    if (!emitStopped) return;
    this.missed = 'all';
    this.setState(SocketStages.Stopped);
  }

  /** Whatever is sent without a connection is lost. */
  send(message: pb.PlimMessage): void {
    this.socket?.send(message);
  }

  /** Moves a page of the open board to the place of another one; if need be, once the session is back. */
  setPageOrder(pageId: string, insertAtId: string): void {
    this.pagesMovedAt = Date.now();
    if (!this.welcomed || this.isMocked) {
      const { boardId = '' } = this.props ?? {};
      this.untoldMoves.push({ boardId, pageId, insertAtId });
      return;
    }
    const setPageOrder = new pb.SetPageOrder().setPageId(pageId).setInsertAtId(insertAtId);
    this.send(makePlimMessage({ composerEvent: makeComposerEvent({ setPageOrder }) }));
  }

  private tellMoves(): void {
    const moves = this.untoldMoves;
    this.untoldMoves = [];
    for (const { boardId, pageId, insertAtId } of moves) {
      if (boardId === this.props?.boardId) this.setPageOrder(pageId, insertAtId);
    }
  }

  requestPages(pageIds: string[]): void {
    if (!this.props) return;
    const requestPages = new pb.RequestPages().setPageIdsList(pageIds);
    this.send(makePlimMessage({ composerEvent: makeComposerEvent({ requestPages }) }));
  }

  private refuse(reason: string): void {
    Log.error(reason);
    // After a lost connection nothing else would tell that the session is over.
    if (!this.socket && this.stage !== SocketStages.Stopped) this.setState(SocketStages.Stopped);
  }

  private async run(attempt: ConnectionAttempt): Promise<void> {
    this.attempt = attempt;
    this.setState(SocketStages.Connecting);
    const { wasTurnedAway } = this;
    this.wasTurnedAway = false;
    const begunAt = Date.now();
    const connection = await attempt.run(wasTurnedAway).catch(() => undefined);
    // Somebody has disconnected meanwhile, and may be connecting anew.
    if (this.attempt !== attempt) return;

    this.attempt = undefined;
    this.release()?.close();
    if (connection) this.accept(connection);
    if (!connection || Date.now() - begunAt > LONGEST_OPENING) this.missed = 'all';
    this.setState(connection ? SocketStages.Connected : SocketStages.Stopped);
  }

  private accept(connection: LiveConnection): void {
    connection.on('close', () => {
      Log.info('On websocket closed, reconnect now');
      // Pictures tell of no failure: what couldn't be loaded meanwhile is loaded once the session is back.
      serviceSigns.noteFailure();
      this.wasTurnedAway = !this.welcomed;
      this.release();
      this.reconnect();
    });
    connection.on('ws_error', () => connection.close());
    connection.on('welcome', (welcome) => this.onWelcome(welcome));
    connection.on('composer_event', (...values) => this.emit('composer_event', ...values));
    connection.on('ctrl_composer_ack', (ack, event) => this.emit('ctrl_composer_ack', ack, event));
    connection.on('guest_live_event', (action) => this.emit('guest_live_event', action));
    for (const name of folderEvents) {
      connection.on(name, () => {
        this.folderNews += 1;
      });
    }
    for (const handler of this.eventHandlers) handler.setupSocketEvent(connection);
    connection.setupSocket();
    this.socket = connection;
  }

  /** Lets the connection go; what it still has to say reaches nobody. */
  private release(): LiveConnection | undefined {
    const { socket } = this;
    if (!socket) return undefined;
    socket.removeAllListeners();
    this.socket = undefined;
    const isOtherTeam = this.props?.teamId !== this.teamId;
    this.missed = isOtherTeam && this.missed !== 'all' ? 'of the board' : 'all';
    return socket;
  }

  private onWelcome(welcome: pb.Welcome): void {
    if (!this.props) return;
    const { dispatch } = this.props;
    const guests = welcome.getGuestsList();
    const myGuestId = welcome.getGuestId();
    const me = guests.find((guest) => guest.getGuestId() === myGuestId);

    guestManager.onSocketWelcome(welcome);
    this.myGuestId = myGuestId;
    // Views go on with those who were there before when they see them gone first, and then back.
    updateBatcher.flush();
    dispatch(team.setGuests(guests, myGuestId));
    if (me) {
      dispatch(team.setCastId(me.getCastId()));
      dispatch(ui.setMyAvatar(createAvatar(me)));
      if (!isOfflineId(myGuestId)) takeOwnProfile(this.props, me);
    }

    const { NOTSUPPORT, DEPRECATED } = pb.Welcome.CanvasStatus;
    const status = welcome.getCanvasStatus();
    if (status === NOTSUPPORT) dispatch(ui.updateVersionState(false, VersionStatues.NOTSUPPORT));
    if (status === DEPRECATED) dispatch(ui.updateVersionState(true, VersionStatues.DEPRECATED));

    const isMocked = isOfflineId(myGuestId);
    this.setState(SocketStages.Connected, { welcomed: true, isMocked });
    if (isMocked) return;
    // By now the service has heard which board is open.
    this.tellMoves();
    const { missed } = this;
    if (!missed) return;
    this.missed = undefined;
    serviceSigns.noteReturn();
    this.emit('resumed', this.props, missed);
  }

  /** Has everything asked for again that the session is to keep up to date. */
  catchUp(): void {
    if (this.props && this.welcomed && !this.isMocked) this.emit('resumed', this.props, 'all');
  }

  private setState(
    stage: SocketStages,
    { welcomed, isMocked } = { welcomed: false, isMocked: false },
  ): void {
    this.state = { stage, welcomed, isMocked };
    this.emit('state_changed', this.state);
  }
}

export const guestSocketHandler = new GuestSocketHandler();
