import * as pb from '#protocol';
import { guestMessage } from './envelopes';
import type { Guest } from './guest';
import { guestsOn, type Live, tell } from './live';

const { Action } = pb.SetSpotlightAction;

/** A guest's call to follow, or its presentation: running or at its end. */
export function callMessage(guest: Guest, type: pb.SetSpotlightAction.Type) {
  const lock = guest.calls.get(type);
  const call = new pb.SetSpotlightAction()
    .setGuestId(guest.id)
    .setBoardId(guest.place.board?.id ?? '')
    .setAction(lock === undefined ? Action.STOP : Action.START)
    .setLockFollower(lock ?? false)
    .setType(type);
  return guestMessage((event) => event.setSetSpotlightAction(call), guest.id);
}

export function setCall(live: Live, guest: Guest, call: pb.SetSpotlightAction): void {
  const { board } = guest.place;
  if (!board || call.getBoardId() !== board.id) return;
  const type = call.getType();
  if (call.getAction() === Action.START) guest.calls.set(type, call.getLockFollower());
  else guest.calls.delete(type);
  tell(live, guestsOn(live, board), callMessage(guest, type));
}

/** Nobody can follow a guest that has left the board. */
export function stopCalls(live: Live, guest: Guest): void {
  const { board } = guest.place;
  if (!board) return;
  for (const type of [...guest.calls.keys()]) {
    guest.calls.delete(type);
    tell(live, guestsOn(live, board), callMessage(guest, type));
  }
}
