import { MOST_POINTS } from '#drawing';
import * as pb from '#protocol';
import { boardMessage } from '../envelopes';
import type { Guest } from '../guest';
import { guestsOn, type Live, tell } from '../live';

const { State } = pb.StreamUpdate;

const strokesOf = (update: pb.StreamUpdate) =>
  update.getUpdateCanvas()?.getDrawPath()?.getStrokesList() ?? [];

const nameOf = (update: pb.StreamUpdate) =>
  [update.getActionCase(), ...strokesOf(update).map((stroke) => stroke.getId())].join(' ');

/** As many as somebody has fingers. */
const MOST_AT_ONCE = 10;

/**
 * Notes what a guest does before the eyes of the others, until it has ended that. Says false to what
 * would be too much at once: each device paints all of it again and again.
 */
export function noteStream({ streams }: Guest, update: pb.StreamUpdate): boolean {
  const name = nameOf(update);
  const known = streams.get(name);
  const points = strokesOf(update).reduce(
    (sum, stroke) => sum + stroke.getPointsXYList().length / 2,
    known?.points ?? 0,
  );
  if (points > MOST_POINTS) return false;
  if (update.getState() !== State.NORMAL) streams.delete(name);
  else if (known || streams.size < MOST_AT_ONCE) streams.set(name, { update, points });
  else return false;
  return true;
}

/** Whoever leaves the board in the middle of a stroke will not end it. */
export function cancelStreams(live: Live, guest: Guest): void {
  const { board } = guest.place;
  const streams = [...guest.streams.values()];
  guest.streams.clear();
  if (!board) return;
  for (const { update } of streams) {
    const message = boardMessage(board, (event) =>
      event.setStreamUpdate(update.setState(State.CANCEL)),
    );
    tell(live, guestsOn(live, board), message.setGuestId(guest.id).setUserId(guest.user.id));
  }
}
