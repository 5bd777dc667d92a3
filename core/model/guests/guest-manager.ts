import type * as pb from '#protocol';
import { stringComparison } from '../../base/ordering';
import { UserTypes } from '../people/user-profile';
import type { Avatar } from './avatar';
import { createAvatar } from './create-avatar';

const isGuestUser = ({ userType }: Avatar): boolean => userType === UserTypes.GUEST;

/** Users by name, then guest users by name. */
export function compareByDisplayName(a: Avatar, b: Avatar): -1 | 0 | 1 {
  return (
    stringComparison(Number(isGuestUser(a)), Number(isGuestUser(b))) ||
    stringComparison(a.displayName.toLowerCase(), b.displayName.toLowerCase()) ||
    stringComparison(a.guestId, b.guestId)
  );
}

/**
 * Who is connected to the live session, and how the interface shows them. The last list
 * stays readable while the socket is away; the next welcome replaces it.
 */
export class GuestManager {
  private currentGuests: readonly pb.Guest[] = [];
  private currentAvatars: readonly Avatar[] = [];

  /** The messages as they arrived, in that order. */
  get guests(): readonly pb.Guest[] {
    return this.currentGuests;
  }

  /** One for each guest, in the order of `compareByDisplayName`. */
  get avatars(): readonly Avatar[] {
    return this.currentAvatars;
  }

  onSocketWelcome(welcome: pb.Welcome): void {
    this.setGuests([...welcome.getGuestsList()]);
  }

  onSocketAddGuest(action: pb.AddGuest): void {
    const guest = action.getGuest();
    if (guest) this.setGuests([...this.without(guest.getGuestId()), guest]);
  }

  onSocketDeleteGuest(action: pb.DeleteGuest): void {
    this.setGuests(this.without(action.getGuestId()));
  }

  onSocketSetGuestBoard(action: pb.SetGuestBoard): void {
    const guest = this.guests.find((kept) => kept.getGuestId() === action.getGuestId());
    if (!guest) return;
    guest.setBoardId(action.getBoardId());
    guest.setPermission(action.getGuest()?.getPermission() ?? guest.getPermission());
    this.setGuests(this.guests);
  }

  private without(guestId: string): pb.Guest[] {
    return this.guests.filter((guest) => guest.getGuestId() !== guestId);
  }

  private setGuests(guests: readonly pb.Guest[]): void {
    const avatars = guests.map(createAvatar).sort(compareByDisplayName);
    const placeOf = ({ userId, boardId }: Avatar) => `${userId}_${boardId}`;
    const counts = new Map<string, number>();
    for (const avatar of avatars) {
      counts.set(placeOf(avatar), (counts.get(placeOf(avatar)) ?? 0) + 1);
    }
    for (const avatar of avatars) {
      avatar.platformIconVisible = (counts.get(placeOf(avatar)) ?? 0) > 1;
    }
    this.currentGuests = guests;
    this.currentAvatars = avatars;
  }
}

export const guestManager = new GuestManager();
