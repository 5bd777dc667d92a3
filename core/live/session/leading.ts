import * as pb from '#protocol';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import type { AppState } from '../../store/state';

const { DEFAULT, PRESENTATION } = pb.SetSpotlightAction.Type;
const { START, STOP } = pb.SetSpotlightAction.Action;

/** Tells that the guest follows another one, or nobody. */
export const followMessage = (guestId: string, followeeId: string): pb.PlimMessage =>
  makePlimMessage({
    guestEvent: makeGuestEvent({
      setGuestFollowee: new pb.SetGuestFollowee().setGuestId(guestId).setFolloweeId(followeeId),
    }),
  });

export interface Spotlight {
  guestId: string;
  boardId: string;
  type: pb.SetSpotlightAction.Type;
  /** Those who follow can only watch. */
  isLocking: boolean;
}

/** Asks the others on the board to follow the guest, or lets them go. */
export function spotlightMessage(isOn: boolean, spotlight: Spotlight): pb.PlimMessage {
  const setSpotlightAction = new pb.SetSpotlightAction()
    .setGuestId(spotlight.guestId)
    .setBoardId(spotlight.boardId)
    .setAction(isOn ? START : STOP)
    .setType(spotlight.type)
    .setLockFollower(spotlight.isLocking);
  return makePlimMessage({ guestEvent: makeGuestEvent({ setSpotlightAction }) });
}

/** Somebody else who has begun to present since counts as the only presenter. */
export const isPresenting = ({ team, ui }: AppState): boolean =>
  (team.myGuestId !== '' && team.presenterGuestIds.includes(team.myGuestId)) ||
  (team.spotlightMeStart && ui.presentationOn);

/** What the user does with others on the open board, and a new connection has to hear of. */
export function leadingOf(state: AppState) {
  const { team, quill, channel } = state;
  const isShowing = isPresenting(state);
  const isLeading = isShowing || team.spotlightMeStart;
  return {
    followeeId: team.followGuestId,
    /** Somebody else presents. */
    isReplaced: team.presenterGuestIds.some((guestId) => guestId !== team.myGuestId),
    spotlight: isLeading
      ? {
          boardId: channel.activeBoard.boardId,
          type: isShowing ? PRESENTATION : DEFAULT,
          isLocking: quill.canvasFollowLockFollowersScreen,
        }
      : undefined,
  };
}
