/*
 * Turns what the live connection tells about guests into store actions, and passes parts of it on
 * to the event bus and the session. Most messages come through the listeners table together with
 * the current props; the bus event for followees and the check after a welcome are hooked to the
 * connection directly. Spotlights are remembered so that, after a new welcome, those not told
 * again can be ended along the same path as a told STOP. Bus events take their turn in the store's
 * dispatch, behind changes dispatched earlier.
 */
import * as pb from '#protocol';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { guestManager } from '../../model/guests/guest-manager';
import { team } from '../../store/actions/team';
import type { LiveConnection } from '../connection/live-connection';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { takeOwnProfile } from '../session/take-own-profile';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

const { STOP } = pb.SetSpotlightAction.Action;
const { PRESENTATION } = pb.SetSpotlightAction.Type;

/** Milliseconds in which a new connection has heard who calls and presents. */
const UNTIL_TOLD = 5000;

/** Who is connected, what they look at and whom they follow. */
export class PresenceEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;
  /** What others on the open board ask to be followed for, as it was told last. */
  private readonly spotlights = new Map<string, pb.SetSpotlightAction>();
  private checking?: ReturnType<typeof setTimeout>;

  constructor(session: GuestSocketHandler) {
    super();
    this.session = session;
  }

  override setupSocketEvent(connection: LiveConnection): void {
    // The same message is also in the listeners table, which keeps the audience during a
    // presentation. This hook tells the bus whether or not one is on, and even without props.
    connection.on('set_guest_followee', (change) => {
      const { SET_GUEST_FOLLOWEE } = EventNames;
      this.inOrder(() =>
        EventBus.default.emit(SET_GUEST_FOLLOWEE, change.getFolloweeId(), change.getGuestId()),
      );
    });
    connection.on('welcome', () => this.checkSpotlights());
    super.setupSocketEvent(connection);
  }

  override updateProps(props?: GuestSocketProps): void {
    // The comparison needs the old props, so it comes before the call to super. Losing the props
    // counts as a change of board too: undefined differs from any id, and the map is emptied.
    if (props?.boardId !== this.props?.boardId) this.spotlights.clear();
    super.updateProps(props);
  }

  /** Only those who are there are told of an end: what isn't told again to a new connection is over. */
  private checkSpotlights(): void {
    // This copy holds the very message objects known at the welcome. A spotlight told again later
    // puts another object into the map but not into the copy, and that difference is what the
    // check looks for.
    const before = [...this.spotlights];
    // A second welcome within the five seconds starts the wait anew with a fresh copy, so just the
    // latest one leads to a check.
    clearTimeout(this.checking);
    this.checking = setTimeout(() => {
      // Without a welcomed connection, silence proves nothing. The entries stay in the map, and
      // the next welcome checks them.
      if (!this.session.welcomed) return;
      for (const [key, spotlight] of before) {
        // Objects are compared by identity: one told again with equal content counts as told, and
        // one stopped meanwhile is undefined here and is skipped as well.
        if (!this.props || this.spotlights.get(key) !== spotlight) continue;
        // The clone keeps the remembered message unchanged while its copy says STOP.
        this.takeSpotlight(this.props, spotlight.clone().setAction(STOP));
      }
    }, UNTIL_TOLD);
  }

  private takeSpotlight(
    { boardId, dispatch }: GuestSocketProps,
    told: pb.SetSpotlightAction,
  ): void {
    if (told.getBoardId() !== boardId) return;
    const guestId = told.getGuestId();
    // One guest can hold spotlights of several types, and a STOP removes just the entry of its own
    // type.
    const key = `${guestId} ${told.getType()}`;
    if (told.getAction() === STOP) {
      this.spotlights.delete(key);
      dispatch(team.deletePresenterGuestId(guestId));
    } else {
      this.spotlights.set(key, told);
      if (told.getType() === PRESENTATION) dispatch(team.setPresentationIds([guestId]));
    }
    this.inOrder(() =>
      EventBus.default.emit(EventNames.SET_SPOTLIGHT_ACTION, {
        guestId,
        lockFollower: told.getLockFollower(),
        spotlightAction: told.getAction(),
        spotlightBoardId: told.getBoardId(),
        spotlightType: told.getType(),
      }),
    );
  }

  /** Whoever hears of a guest finds them in the state, though that takes up changes in bursts. */
  private inOrder(tell: () => void): void {
    // Dispatch takes a function that may return an action; undefined means that there is none, so
    // the turn serves only to call tell.
    const inTurn = () => {
      tell();
      return undefined;
    };
    if (this.props) this.props.dispatch(inTurn);
    else tell();
  }

  protected readonly listeners: LiveListeners = {
    add_guest: (props, addGuest) => {
      const guest = addGuest.getGuest();
      if (!guest) return;
      guestManager.onSocketAddGuest(addGuest);
      props.dispatch(team.addGuest(guest));
      takeOwnProfile(props, guest);
      this.session.emit('add_guest', guest.getGuestId());
    },
    delete_guest: ({ dispatch }, deleteGuest) => {
      guestManager.onSocketDeleteGuest(deleteGuest);
      dispatch(team.deleteGuest(deleteGuest.getGuestId()));
      this.session.emit('delete_guest', deleteGuest.getGuestId());
    },

    // A message without a guest still updates board and page, with permission undefined.
    set_guest_board: ({ dispatch }, setGuestBoard) => {
      guestManager.onSocketSetGuestBoard(setGuestBoard);
      dispatch(
        team.updateGuest(setGuestBoard.getGuestId(), {
          boardId: setGuestBoard.getBoardId(),
          pageId: setGuestBoard.getPageId(),
          permission: setGuestBoard.getGuest()?.getPermission(),
        }),
      );
    },
    set_guest_action: ({ dispatch }, setGuestAction) =>
      dispatch(
        team.updateGuest(setGuestAction.getGuestId(), {
          guestAction: setGuestAction.getGuestAction(),
        }),
      ),
    set_guest_folder: ({ dispatch }, setGuestFolder, _event, envelope) =>
      dispatch(
        team.updateGuest(envelope.getGuestId(), { channelId: setGuestFolder.getFolderId() }),
      ),
    update_guest_viewport: ({ dispatch }, viewport) => {
      // The user's own viewport is not written back from the socket.
      if (viewport.getGuestId() === this.session.myGuestId) return;
      dispatch(
        team.updateGuest(viewport.getGuestId(), {
          viewportPageId: viewport.getPageId(),
          viewportLeft: viewport.getLeft(),
          viewportTop: viewport.getTop(),
          viewportRight: viewport.getRight(),
          viewportBottom: viewport.getBottom(),
        }),
      );
    },
    update_guest_meeting: ({ dispatch }, meeting) => {
      if (meeting.getGuestId() === this.session.myGuestId) return;
      dispatch(team.updateGuest(meeting.getGuestId(), { meetingId: meeting.getMeetingId() }));
    },

    /** Those who follow somebody during a presentation are its audience. */
    set_guest_followee: ({ dispatch, presentationOn }, setGuestFollowee) => {
      if (!presentationOn) return;
      const guestId = setGuestFollowee.getGuestId();
      const followeeId = setGuestFollowee.getFolloweeId();
      // An empty followee id means that the guest follows nobody any more.
      dispatch(followeeId ? team.addAudience(guestId, followeeId) : team.deleteAudience(guestId));
    },
    set_spotlight_action: (props, spotlight) => this.takeSpotlight(props, spotlight),
  };
}
