import type * as pb from '#protocol';
import { type Board, Permission } from '../records/boards';
import { boardPermission } from '../records/rights';
import type { World } from '../records/world';
import type { DrawnPages } from './canvas/drawn-pages';
import { boardMessage } from './envelopes';
import type { Guest } from './guest';
import { Outgoing } from './outgoing';

export interface Live {
  readonly world: World;
  readonly guests: Set<Guest>;
  readonly drawnPages: DrawnPages;
}

export const isSignedIn = ({ world }: Live, { session, user }: Guest) =>
  world.sessions.get(session.id) === session && world.users.get(user.id) === user;

/** The one way out: nothing reaches a client whose session has ended. */
export function deliver(live: Live, guests: Iterable<Guest>, message: Outgoing): void {
  for (const guest of guests) {
    if (isSignedIn(live, guest)) guest.connection.send(message);
    else guest.connection.cut();
  }
}

export function tell(live: Live, guests: Iterable<Guest>, message: pb.PlimMessage): void {
  const receivers = [...guests];
  if (receivers.length > 0) deliver(live, receivers, new Outgoing(message.serializeBinary()));
}

export const guestsOf = ({ guests }: Live, userId: string) =>
  [...guests].filter((guest) => guest.user.id === userId);

/** Those who have the board open, and may still see it. */
export const guestsOn = ({ world, guests }: Live, board: Board) =>
  [...guests].filter(
    (guest) =>
      guest.place.board === board && boardPermission(world, board, guest.user) !== Permission.NONE,
  );

/** For what concerns only those who have the board open. */
export const tellBoard = (live: Live, board: Board, fill: (event: pb.ComposerEvent) => unknown) =>
  tell(live, guestsOn(live, board), boardMessage(board, fill));
