/*
 * Passes the guests on to the native module whenever the list changes and isn't empty, in the form
 * that the platform takes.
 */
import { useEffect } from 'react';
import { toCanvasGuest } from '#common/session/canvas-guest';
import { getAvatarImageUrl } from '#core';
import { guestsModule } from '#native/guests';
import { useGuests } from '../accessors';

/** Tells the canvas who is there. */
export function useGuestList(): void {
  const { guests } = useGuests();
  useEffect(() => {
    if (guests.length === 0) return;
    // An empty avatar address counts as none, so || picks the image made from the user id.
    const items = guests.map(toCanvasGuest).map((guest) => ({
      ...guest,
      avatarUrl: guest.avatarUrl || getAvatarImageUrl(guest.userId),
    }));
    guestsModule.update(PHONE__IOS__ ? { items } : JSON.stringify(items));
  }, [guests]);
}
