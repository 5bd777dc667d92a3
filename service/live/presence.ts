/*
 * Keeps track of where each guest is and whom it sees, and tells the guests concerned of every
 * change. A guest has a wish, shown, and a place that its rights allow; settle derives the second
 * from the first and then brings the company, the board's content and the messages into line. The
 * company of each guest is a set that mirrors those of the others, so it changes only in pairs
 * through meet and part. Whoever changes rights or membership has to call settleAll afterwards, or
 * guests keep what they had.
 */
import * as pb from '#protocol';
import { Permission } from '../records/boards';
import { boardPermission } from '../records/rights';
import type { World } from '../records/world';
import { callMessage, stopCalls } from './calls';
import { cancelStreams } from './canvas/streams';
import { guestMessage } from './envelopes';
import { type Guest, guestRecord, NOWHERE, type Place } from './guest';
import { guestsOn, isSignedIn, type Live, tell } from './live';
import { sendOpenedBoard } from './opened-board';

const arrival = (world: World, guest: Guest) =>
  guestMessage((event) => event.setAddGuest(new pb.AddGuest().setGuest(guestRecord(world, guest))));

const departure = (guest: Guest) =>
  guestMessage((event) => event.setDeleteGuest(new pb.DeleteGuest().setGuestId(guest.id)));

/**
 * A copy, so that the company may change while a caller goes through the result.
 */
const others = (guest: Guest) => [...guest.company].filter((other) => other !== guest);

/** Guests see each other in a workspace, and on a board whatever team they came from. */
function belongTogether({ teams }: World, a: Guest, b: Guest): boolean {
  // Two guests that are nowhere both have an undefined board, which must not count as being
  // together.
  if (a.place.board !== undefined && a.place.board === b.place.board) return true;
  // Equal team ids are not enough: both users must still be members, so somebody who was removed
  // parts from the others while still connected.
  const members = a.teamId === b.teamId && teams.get(a.teamId)?.members;
  return members ? members.has(a.user.id) && members.has(b.user.id) : false;
}

function meet(a: Guest, b: Guest) {
  a.company.add(b);
  b.company.add(a);
}

/**
 * Whoever followed the other one stops doing so, or a guest would be recorded as following
 * somebody it can no longer see.
 */
function part(a: Guest, b: Guest) {
  a.company.delete(b);
  b.company.delete(a);
  if (a.followeeId === b.id) a.followeeId = '';
  if (b.followeeId === a.id) b.followeeId = '';
}

export function join(live: Live, guest: Guest): void {
  const { world, guests } = live;
  // The guest is added to the live guests only after this loop, so it is not compared with itself.
  for (const other of guests) if (belongTogether(world, guest, other)) meet(guest, other);
  guests.add(guest);
  const records = [...guest.company].map((each) => guestRecord(world, each));
  const welcome = new pb.Welcome().setGuestId(guest.id).setGuestsList(records);
  tell(
    live,
    [guest],
    guestMessage((event) => event.setWelcome(welcome)),
  );
  tell(live, others(guest), arrival(world, guest));
}

export function leave(live: Live, guest: Guest): void {
  // A second call for the same guest finds nothing to delete and does nothing, so nobody is told
  // twice.
  if (!live.guests.delete(guest)) return;
  // This comes before the parting, while the company is still whole, so that the end of a call can
  // reach those who heard it.
  leaveBoard(live, guest);
  const left = others(guest);
  for (const other of left) part(guest, other);
  tell(live, left, departure(guest));
}

/** What it was doing there has come to its end. */
function leaveBoard(live: Live, guest: Guest) {
  stopCalls(live, guest);
  cancelStreams(live, guest);
}

/** The guest shows another board or page. */
export function show(live: Live, guest: Guest, shown: Guest['shown']): void {
  guest.shown = shown;
  settle(live, guest);
}

/** Rights may have changed: everybody is where they may be, and sees whom they may see. */
export function settleAll(live: Live): void {
  for (const guest of live.guests) settle(live, guest);
}

/** Tells again who somebody is, after a change of name or picture. */
export function introduce(live: Live, guest: Guest): void {
  // This is the same event as on a first arrival, so clients must expect it for a guest they
  // already know.
  tell(live, guest.company, arrival(live.world, guest));
}

function placeOf({ world }: Live, { shown, user }: Guest): Place {
  // An unknown board and one without rights give the same result, so a client cannot tell them
  // apart. A page that is not on the board only empties the page id, and the guest still comes to
  // the board.
  const board = world.boards.get(shown.boardId);
  const permission = board ? boardPermission(world, board, user) : Permission.NONE;
  if (!board || permission === Permission.NONE) return NOWHERE;
  const hasPage = board.pages.some((page) => page.id === shown.pageId);
  return { board, pageId: hasPage ? shown.pageId : '', permission };
}

/**
 * The order matters here: end what belonged to the old board, set the new place, renew the
 * company, which is judged by place, send the board, and tell the place last, when the company is
 * complete.
 */
function settle(live: Live, guest: Guest) {
  if (!isSignedIn(live, guest)) {
    guest.connection.cut();
    return;
  }
  const before = guest.place;
  const place = placeOf(live, guest);
  const isElsewhere = place.board !== before.board;
  // On the same board, losing the right to write ends only the unfinished streams, while calls go
  // on.
  if (isElsewhere) leaveBoard(live, guest);
  else if (place.permission !== Permission.WRITE) cancelStreams(live, guest);
  guest.place = place;
  updateCompany(live, guest);
  if (isElsewhere && place.board) {
    sendOpenedBoard(live, guest, place.board);
    // Calls that began earlier were announced before this guest was here, so each one still
    // running is told to it now.
    for (const caller of guestsOn(live, place.board)) {
      for (const type of caller.calls.keys()) tell(live, [guest], callMessage(caller, type));
    }
  }
  // Settling a guest whose place is unchanged sends nothing, which lets settleAll run over
  // everybody without a flood of messages.
  if (isElsewhere || place.pageId !== before.pageId || place.permission !== before.permission) {
    tellPlace(live, guest);
  }
}

function updateCompany(live: Live, guest: Guest) {
  for (const other of live.guests) {
    const together = other === guest || belongTogether(live.world, guest, other);
    // Only a pair whose state has changed is told. When settleAll comes to the same pair from the
    // other side, it finds the work done.
    if (together === guest.company.has(other)) continue;
    if (together) {
      meet(guest, other);
      tell(live, [guest], arrival(live.world, other));
      tell(live, [other], arrival(live.world, guest));
    } else {
      part(guest, other);
      tell(live, [guest], departure(other));
      tell(live, [other], departure(guest));
    }
  }
}

function tellPlace(live: Live, guest: Guest) {
  const place = new pb.SetGuestBoard()
    .setGuestId(guest.id)
    .setBoardId(guest.place.board?.id ?? '')
    .setPageId(guest.place.pageId)
    .setGuest(guestRecord(live.world, guest));
  // The company includes the guest itself, which in this way learns the page and permission it was
  // really given.
  tell(
    live,
    guest.company,
    guestMessage((event) => event.setSetGuestBoard(place), guest.id),
  );
}
