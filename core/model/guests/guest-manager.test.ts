/*
 * Drives a `GuestManager` with the messages a socket would deliver and checks the guests and
 * avatars it then exposes. A welcome fills the manager, and later messages add, move or delete
 * guests. The small helpers reduce the avatars to guest identifiers, so that order and icon marks
 * can be compared as plain lists. The last test covers `guestsByUser` on its own.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { guestsByUser } from './guest-groups';
import { GuestManager } from './guest-manager';

const guest = (guestId: string, userId: string, boardId = '', userType = 'normal') =>
  new pb.Guest()
    .setGuestId(guestId)
    .setUserId(userId)
    .setDisplayName(userId)
    .setBoardId(boardId)
    .setUserType(userType);

const welcomed = (...guests: pb.Guest[]) => {
  const manager = new GuestManager();
  manager.onSocketWelcome(new pb.Welcome().setGuestsList(guests));
  return manager;
};

const shown = ({ avatars }: GuestManager) => avatars.map(({ guestId }) => guestId);
const marked = ({ avatars }: GuestManager) =>
  avatars.filter(({ platformIconVisible }) => platformIconVisible).map(({ guestId }) => guestId);

it('shows users by name, guest users last', () => {
  const manager = welcomed(
    guest('1', 'Alice', '', 'guest'),
    guest('2', 'Bob'),
    guest('4', 'ada'),
    guest('3', 'Ada'),
  );
  // Ada and ada tie once in lower case, so the identifiers decide, 3 before 4. Alice would lead by
  // name, but her type is guest.
  expect(shown(manager)).toEqual(['3', '4', '2', '1']);
});

it('marks the device of a user who is on one board twice', () => {
  const manager = welcomed(guest('1', 'Ada', 'A'), guest('2', 'Ada', 'A'), guest('3', 'Ada', 'B'));
  expect(marked(manager)).toEqual(['1', '2']);
  manager.onSocketSetGuestBoard(new pb.SetGuestBoard().setGuestId('2').setBoardId('B'));
  // The move leaves one Ada on A and makes two on B, so the mark passes from 1 to 3 and stays on
  // 2.
  expect(marked(manager)).toEqual(['2', '3']);
});

it('follows guests that come, move and go', () => {
  const manager = welcomed(guest('1', 'Ada').setPermission('read'), guest('2', 'Bob'));
  const before = manager.avatars;

  manager.onSocketSetGuestBoard(new pb.SetGuestBoard().setGuestId('nobody').setBoardId('A'));
  // An unknown identifier must return early: rebuilding would yield a new array and fail this
  // identity check.
  expect(manager.avatars).toBe(before);

  manager.onSocketSetGuestBoard(new pb.SetGuestBoard().setGuestId('1').setBoardId('A'));
  // The move carried no guest, so the earlier permission is kept.
  expect(manager.guests[0]?.getPermission()).toBe('read');
  const writer = new pb.Guest().setPermission('write');
  manager.onSocketSetGuestBoard(
    new pb.SetGuestBoard().setGuestId('1').setBoardId('A').setGuest(writer),
  );
  expect(manager.guests[0]?.getPermission()).toBe('write');

  manager.onSocketAddGuest(new pb.AddGuest().setGuest(guest('1', 'Ada', 'B')));
  // Adding a known identifier drops the old entry and appends the new one, hence 1 now follows 2.
  expect(manager.guests.map((kept) => kept.getGuestId())).toEqual(['2', '1']);
  manager.onSocketDeleteGuest(new pb.DeleteGuest().setGuestId('2'));
  expect(shown(manager)).toEqual(['1']);
  expect(before).toHaveLength(2);
});

it('gathers the connections of each user', () => {
  const guests = [guest('1', 'Bob'), guest('2', 'Ada'), guest('3', 'Bob'), guest('4', 'Eve')];
  const users = guestsByUser(guests, (one) => one.getGuestId() !== '4');
  expect(users.map(({ user, guests: own }) => [user.userId, own.length])).toEqual([
    ['Bob', 2],
    ['Ada', 1],
  ]);
});
