/*
 * Takes in the list of guests and the user's own id from the application and keeps them in one
 * object that all importers share.
 */
import type { CanvasGuest, GuestsModule } from '#native/guests';

/** Who is on the open board, as the canvas shows them. */
export const canvasGuests = { myGuestId: '', guests: new Map<string, CanvasGuest>() };

export function guestsModule(): GuestsModule {
  return {
    update(guests) {
      const items: readonly CanvasGuest[] =
        typeof guests === 'string' ? JSON.parse(guests) : guests.items;
      // Puts a new map in place of the old one, so read it from `canvasGuests` each time.
      canvasGuests.guests = new Map(items.map((guest) => [guest.guestId, guest]));
    },
    updateMyGuestId(guestId) {
      canvasGuests.myGuestId = guestId;
    },
    deleteGuest(guestId) {
      canvasGuests.guests.delete(guestId);
    },
  };
}
