import { getAvatarColor } from '#core';
import type { CanvasGuest } from '#native/guests';
import { type Guest, GuestAction } from '#protocol';

/** Somebody on the board as the canvas shows them. */
export const toCanvasGuest = (guest: Guest): CanvasGuest => ({
  userId: guest.getUserId(),
  guestId: guest.getGuestId(),
  avatarUrl: guest.getAvatarUrl(),
  displayName: guest.getDisplayName(),
  // The canvas shows everybody with a tool in the hand.
  guestAction: guest.getGuestAction() || GuestAction.STROKE,
  avatarColor: getAvatarColor(guest.getUserId()),
  pageId: guest.getPageId(),
});
