/*
 * Passes the own guest id and the converted guests to the native module, in separate effects so
 * that a change of one doesn't send the other again.
 */
import { useEffect } from 'react';
import { toCanvasGuest } from '#common/session/canvas-guest';
import { useGuestInfo } from '#core';
import { guestsModule } from '#native/guests';

/** Tells the canvas who is there. */
export function GuestList(): null {
  const { guests, myGuestId } = useGuestInfo();
  useEffect(() => void guestsModule.updateMyGuestId(myGuestId), [myGuestId]);
  useEffect(() => void guestsModule.update({ items: guests.map(toCanvasGuest) }), [guests]);
  return null;
}
