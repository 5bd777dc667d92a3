import * as pb from '#protocol';
import { guestSocketHandler } from '../../live/session/guest-socket-handler';
import { followMessage, spotlightMessage } from '../../live/session/leading';
import { team } from '../../store/actions/team';
import type { Performing } from '../make-accessor';

/** Lets this user's view go where the guest's goes; the empty text ends it. */
export function follow({ dispatch, getState }: Performing, guestId: string): void {
  const { myGuestId } = getState().team;
  if (guestId === myGuestId) return;
  guestSocketHandler.send(followMessage(myGuestId, guestId));
  dispatch(team.setFollowedGuestId(guestId));
  dispatch(team.pauseFollow(false));
}

const { DEFAULT } = pb.SetSpotlightAction.Type;

/** Asks the others on the board to follow this user, or lets them go. */
export function setSpotlight(
  { dispatch, getState }: Performing,
  isOn: boolean,
  type: pb.SetSpotlightAction.Type = DEFAULT,
  boardId = getState().channel.activeBoard.boardId,
): void {
  dispatch(team.setSpotlightMeStart(isOn, type === DEFAULT ? isOn : undefined));
  const { quill, team: session } = getState();
  const isLocking = quill.canvasFollowLockFollowersScreen;
  const spotlight = { guestId: session.myGuestId, boardId, type, isLocking };
  guestSocketHandler.send(spotlightMessage(isOn, spotlight));
}
