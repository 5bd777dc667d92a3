/*
 * Drives Guests through the module made by guestsModule, on faked timers, so that the 2500 ms for
 * which a guest stays shown pass at once. A list of guests has to come before any drawing, since
 * drew ignores ids that it doesn't hold.
 */
import { expect, test, vi } from 'vitest';
import { Guests } from './guests';
import { guestsModule } from './guests-module';

const guest = (guestId: string) => ({
  guestId,
  userId: `user ${guestId}`,
  avatarUrl: '',
  displayName: guestId,
  guestAction: 2,
  avatarColor: '#000000',
  pageId: 'page',
});

test('whoever goes on drawing is told of without another list, which would draw views anew', () => {
  vi.useFakeTimers();
  const guests = new Guests();
  guestsModule(guests).update({ items: [guest('a')] });
  guests.drew('a', [0, 0]);
  const list = guests.current();
  const places: unknown[] = [];
  guests.subscribe(() => places.push(guests.current()[0]?.at));
  guests.drew('a', [5, 5]);
  expect(places).toEqual([[5, 5]]);
  // toBe compares identity: only the place inside the record was changed, the array stayed the
  // same.
  expect(guests.current()).toBe(list);
  vi.useRealTimers();
});

test('those who draw are shown until they rest, leave, or another page comes', () => {
  vi.useFakeTimers();
  const guests = new Guests();
  const module = guestsModule(guests);
  const shown = () => guests.current().map((each) => each.guest.guestId);
  module.update({ items: [guest('a'), guest('b')] });
  guests.drew('a', [0, 0]);
  guests.drew('unknown', [0, 0]);
  vi.advanceTimersByTime(2000);
  guests.drew('b', [0, 0]);
  // At 2000 ms this replaces the timer of 'a' that was due at 2500, so both now end at 4500 and
  // are still shown at 4000.
  guests.drew('a', [5, 5]);
  vi.advanceTimersByTime(2000);
  expect(shown()).toEqual(['a', 'b']);
  module.deleteGuest('b');
  expect(shown()).toEqual(['a']);
  vi.advanceTimersByTime(2000);
  expect(shown()).toEqual([]);

  module.update(JSON.stringify([guest('c')]));
  // The new list has replaced the old one, so 'a' is unknown by now and is passed over.
  guests.drew('a', [0, 0]);
  guests.drew('c', [0, 0]);
  expect(shown()).toEqual(['c']);
  guests.leavePage();
  expect(shown()).toEqual([]);
  vi.useRealTimers();
});
