import * as pb from '#protocol';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { guestManager } from '../../model/guests/guest-manager';
import { team } from '../../store/actions/team';
import type { LiveConnection } from '../connection/live-connection';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { takeOwnProfile } from '../session/take-own-profile';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

/** Who is connected, what they look at and whom they follow. */
export class PresenceEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;

  constructor(session: GuestSocketHandler) {
    super();
    this.session = session;
  }

  override setupSocketEvent(connection: LiveConnection): void {
    connection.on('set_guest_followee', (change) => {
      const { SET_GUEST_FOLLOWEE } = EventNames;
      this.inOrder(() =>
        EventBus.default.emit(SET_GUEST_FOLLOWEE, change.getFolloweeId(), change.getGuestId()),
      );
    });
    super.setupSocketEvent(connection);
  }

  /** Whoever hears of a guest finds them in the state, though that takes up changes in bursts. */
  private inOrder(tell: () => void): void {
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
      dispatch(followeeId ? team.addAudience(guestId, followeeId) : team.deleteAudience(guestId));
    },
    set_spotlight_action: ({ boardId, dispatch }, spotlight) => {
      if (spotlight.getBoardId() !== boardId) return;
      const guestId = spotlight.getGuestId();
      if (spotlight.getAction() === pb.SetSpotlightAction.Action.STOP) {
        dispatch(team.deletePresenterGuestId(guestId));
      } else if (spotlight.getType() === pb.SetSpotlightAction.Type.PRESENTATION) {
        dispatch(team.setPresentationIds([guestId]));
      }
      this.inOrder(() =>
        EventBus.default.emit(EventNames.SET_SPOTLIGHT_ACTION, {
          guestId,
          lockFollower: spotlight.getLockFollower(),
          spotlightAction: spotlight.getAction(),
          spotlightBoardId: spotlight.getBoardId(),
          spotlightType: spotlight.getType(),
        }),
      );
    },
  };
}
