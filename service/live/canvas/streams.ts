import * as pb from '#protocol';
import { boardMessage } from '../envelopes';
import type { Guest } from '../guest';
import { guestsOn, type Live, tell } from '../live';

const { State } = pb.StreamUpdate;

const nameOf = (update: pb.StreamUpdate) => {
  const strokes = update.getUpdateCanvas()?.getDrawPath()?.getStrokesList() ?? [];
  return [update.getActionCase(), ...strokes.map((stroke) => stroke.getId())].join(' ');
};

/** As many as somebody has fingers. */
const MOST_AT_ONCE = 10;

/**
 * Notes what a guest does before the eyes of the others, until it has ended that. Says false to what
 * would be too much at once: each device paints all of it again and again.
 */
export function noteStream({ streams }: Guest, update: pb.StreamUpdate): boolean {
  const name = nameOf(update);
  if (update.getState() !== State.NORMAL) streams.delete(name);
  else if (streams.has(name) || streams.size < MOST_AT_ONCE) streams.set(name, update);
  else return false;
  return true;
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
