/*
 * Sorts connections into groups, by board or by user, after a test has dropped the guests that
 * should not count; without a test all of them stay. Both groupings follow the order of the given
 * list, for the groups as well as for the guests inside them, and keep nothing between calls.
 */
import type * as pb from '#protocol';
import type { UserProfile } from '../people/user-profile';
import { toUserType } from './user-type';

type GuestTest = (guest: pb.Guest) => boolean;
const everyGuest: GuestTest = () => true;

/** A user with all of the connections that the user has. */
export interface UserGuests {
  user: UserProfile;
  guests: pb.Guest[];
}

export const isDeviceGuest = (guest: pb.Guest): boolean =>
  guest.getUserAgent().includes('plim/device');

export function guestsByBoardId(
  guests: readonly pb.Guest[],
  test = everyGuest,
): Map<string, pb.Guest[]> {
  const boards = new Map<string, pb.Guest[]>();
  for (const guest of guests.filter(test)) {
    const boardId = guest.getBoardId();
    boards.set(boardId, [...(boards.get(boardId) ?? []), guest]);
  }
  return boards;
}

/** In the order of each user's first connection. */
export function guestsByUser(guests: readonly pb.Guest[], test = everyGuest): UserGuests[] {
  const users = new Map<string, UserGuests>();
  for (const guest of guests.filter(test)) {
    const userId = guest.getUserId();
    const known = users.get(userId);
    // The first connection alone supplies the profile; a later one only joins `guests`. The push
    // reaches the map's entry because `known` is that same object.
    if (known) known.guests.push(guest);
    else users.set(userId, { user: userOf(guest), guests: [guest] });
  }
  return [...users.values()];
}

/** Guests do not tell their address. */
const userOf = (guest: pb.Guest): UserProfile => ({
  userId: guest.getUserId(),
  avatarUrl: guest.getAvatarUrl(),
  displayName: guest.getDisplayName(),
  email: '',
  userType: toUserType(guest.getUserType()),
});
