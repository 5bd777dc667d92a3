import type { GuestsModule } from '#native/guests';
import type { Guests } from './guests';

export const guestsModule = (guests: Guests): GuestsModule => ({
  update(list) {
    guests.update(typeof list === 'string' ? JSON.parse(list) : list.items);
  },
  // Nobody hears of the own ink as that of a guest.
  updateMyGuestId() {},
  deleteGuest(guestId) {
    guests.delete(guestId);
  },
});
