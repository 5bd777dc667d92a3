/*
 * Hands the native guests module the user's own guest id and the list of those present, each
 * whenever it changes.
 */
import { useEffect } from 'react';
import { getAvatarColor, useGuestInfo } from '#core';
import { type CanvasGuest, guestsModule } from '#native/guests';
import { type Guest, GuestAction } from '#protocol';

/**
 * An action of 0 is replaced by STROKE. The colour comes from the user id, so several guests of
 * one user share it.
 */
const toCanvasGuest = (guest: Guest): CanvasGuest => ({
  userId: guest.getUserId(),
  guestId: guest.getGuestId(),
  avatarUrl: guest.getAvatarUrl(),
  displayName: guest.getDisplayName(),
  // The canvas shows everybody with a tool in the hand.
  guestAction: guest.getGuestAction() || GuestAction.STROKE,
  avatarColor: getAvatarColor(guest.getUserId()),
  pageId: guest.getPageId(),
});

/** Tells the canvas who is there. */
export function GuestList(): null {
  const { guests, myGuestId } = useGuestInfo();
  useEffect(() => guestsModule.updateMyGuestId(myGuestId), [myGuestId]);
  useEffect(() => guestsModule.update({ items: guests.map(toCanvasGuest) }), [guests]);
  return null;
}
