import * as pb from '#protocol';
import { boardMessage } from '../envelopes';
import type { Guest } from '../guest';
import { guestsOn, type Live, tell } from '../live';

const { State } = pb.StreamUpdate;

const nameOf = (update: pb.StreamUpdate) => {
  const strokes = update.getUpdateCanvas()?.getDrawPath()?.getStrokesList() ?? [];
  return [update.getActionCase(), ...strokes.map((stroke) => stroke.getId())].join(' ');
};

/** Notes what a guest does before the eyes of the others, until it has ended that. */
export function noteStream({ streams }: Guest, update: pb.StreamUpdate): void {
  if (update.getState() === State.NORMAL) streams.set(nameOf(update), update);
  else streams.delete(nameOf(update));
}

/** Whoever leaves the board in the middle of a stroke will not end it. */
export function cancelStreams(live: Live, guest: Guest): void {
  const { board } = guest.place;
  const updates = [...guest.streams.values()];
  guest.streams.clear();
  if (!board) return;
  for (const update of updates) {
    const message = boardMessage(board, (event) =>
      event.setStreamUpdate(update.setState(State.CANCEL)),
    );
    tell(live, guestsOn(live, board), message.setGuestId(guest.id).setUserId(guest.user.id));
  }
}
