import * as pb from '#protocol';
import { guestSocketHandler } from '../../live/session/guest-socket-handler';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import { team } from '../../store/actions/team';
import type { Performing } from '../make-accessor';

const { Action, Type } = pb.SetSpotlightAction;

/** Lets this user's view go where the guest's goes; the empty text ends it. */
export function follow({ dispatch, getState }: Performing, guestId: string): void {
  const { myGuestId } = getState().team;
  if (guestId === myGuestId) return;
  const setGuestFollowee = new pb.SetGuestFollowee().setGuestId(myGuestId).setFolloweeId(guestId);
  guestSocketHandler.send(makePlimMessage({ guestEvent: makeGuestEvent({ setGuestFollowee }) }));
  dispatch(team.setFollowedGuestId(guestId));
  dispatch(team.pauseFollow(false));
}

/** Asks the others on the board to follow this user, or lets them go. */
export function setSpotlight(
  { dispatch, getState }: Performing,
  isOn: boolean,
  type: pb.SetSpotlightAction.Type = Type.DEFAULT,
  boardId = getState().channel.activeBoard.boardId,
): void {
  dispatch(team.setSpotlightMeStart(isOn));
  const { quill, team: session } = getState();
  const setSpotlightAction = new pb.SetSpotlightAction()
    .setGuestId(session.myGuestId)
    .setBoardId(boardId)
    .setAction(isOn ? Action.START : Action.STOP)
    .setType(type)
    .setLockFollower(quill.canvasFollowLockFollowersScreen);
  guestSocketHandler.send(makePlimMessage({ guestEvent: makeGuestEvent({ setSpotlightAction }) }));
}
