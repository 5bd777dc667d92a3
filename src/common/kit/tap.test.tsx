/*
 * Plays out taps that follow each other on a faked clock, to see which count as meant for what
 * stood there before. Buttons add their name to `pressed` when a tap gets through; for the canvas,
 * the children of its view tell whether `TapGuard` lies there. The last tap and the last touch are
 * kept in module state that outlives a test, so that each test moves on to another place and some
 * first let the old guard settle.
 */
import { act, cleanup, createEvent, fireEvent, render, screen } from '@testing-library/react';
import { createRef, type ReactNode } from 'react';
import { View } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  closeUnasked,
  isStrayInList,
  noteCanvasTap,
  noteScreenChange,
  PlainTouchable,
  TapGuard,
  watchingTaps,
} from '.';

// `Date` has to move along with the timers: strays are judged by `Date.now()`, while the guard
// goes by a timeout.
vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
const pressed: string[] = [];

/** Each test taps at a place of its own. */
let x = 0;
beforeEach(() => {
  // Far beyond the 24 of `SLOP`, so that the last tap of one test isn't near the first of the
  // next.
  x += 100;
  pressed.length = 0;
});
afterEach(cleanup);

/**
 * The key makes a button of another name a new component with a tap target of its own. Were
 * `first` merely renamed, its target would stay the same and no tap on it could be stray.
 */
const button = (name: string, onPress = (): unknown => pressed.push(name)) => (
  <PlainTouchable key={name} aria-label={name} focusColor="" onPress={() => onPress()} />
);
/**
 * The place comes from `clientX` alone, wherever the button is drawn. A `detail` of 0 stands for a
 * key, and `delay` is how long ago the tap was made when it is told of.
 */
function tap(name: string, { aside = 0, detail = 1, delay = 0 } = {}): void {
  const view = screen.getByRole('button', { name });
  const event = createEvent.click(view, { clientX: x + aside, detail });
  // The event's own time wouldn't follow the faked clock.
  Object.defineProperty(event, 'timeStamp', { value: Date.now() - delay });
  fireEvent(view, event);
}
/** Where there is no button. */
const touch = (place: number) => fireEvent.mouseDown(screen.getByTestId('all'), { clientX: place });
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));

// The limits are exclusive: 400 ms later is no longer stray. The last row is told of after 600 ms
// but was made 470 ms earlier, at 130, and that is what counts.
test.each([
  { what: 'at once, at the same place', pause: 130, isStray: true },
  { what: 'with a trembling hand', pause: 130, how: { aside: 10 }, isStray: true },
  { what: 'with another finger', pause: 130, how: { aside: 40 }, isStray: false },
  { what: 'by a key', pause: 130, how: { detail: 0 }, isStray: false },
  { what: 'later', pause: 400, isStray: false },
  { what: 'told of late', pause: 600, how: { delay: 470 }, isStray: true },
])('a second tap on what has come instead, $what: stray $isStray', ({ pause, how, isStray }) => {
  const { rerender } = render(button('first'));
  tap('first');
  rerender(button('second'));
  wait(pause);
  tap('second', how);
  expect(pressed).toEqual(isStray ? ['first'] : ['first', 'second']);
});

test('the pause begins when something has changed, however late the answer', () => {
  const below = button('below');
  const { rerender } = render([button('first'), below]);
  tap('first');
  wait(2000);
  rerender([button('second'), below]);
  // Counted from when `second` was first rendered, at 2000, and not from the first tap: 300 is
  // less than 400.
  wait(300);
  tap('second');
  wait(2000);
  noteScreenChange();
  wait(300);
  // `below` has been there from the start, so only the noted change makes this tap stray.
  tap('below');
  expect(pressed).toEqual(['first']);
});

test('who has touched something else meanwhile taps no second time', () => {
  const all = (name: string) => (
    <View {...watchingTaps} testID="all">
      {button(name)}
    </View>
  );
  const { rerender } = render(all('first'));
  tap('first');
  rerender(all('second'));
  // Only 5 away, so the last tap is kept and the next one is stray. The touch 50 away forgets it,
  // and `second` is pressed without any time having passed.
  touch(x + 5);
  tap('second');
  expect(pressed).toEqual(['first']);
  touch(x + 50);
  tap('second');
  expect(pressed).toEqual(['first', 'second']);
});

test('the canvas takes no second tap, nor when it is uncovered late, but strokes elsewhere', () => {
  const guards = () => screen.getByTestId('canvas').childElementCount;
  render(
    <View {...watchingTaps} testID="all">
      {button('close')}
      <View testID="canvas">
        <TapGuard />
      </View>
    </View>,
  );
  // A tap left from an earlier test may still put a guard here at first.
  wait(400);
  expect(guards()).toBe(0);
  tap('close');
  wait(390);
  expect(guards()).toBe(1);
  wait(10);
  expect(guards()).toBe(0);
  // The last tap is copied into a new object, which the guard takes for one that hasn't settled
  // yet.
  act(noteScreenChange);
  expect(guards()).toBe(1);
  act(() => touch(x + 50));
  expect(guards()).toBe(0);
});

test('a tap on the canvas that has opened something is not made there once more', () => {
  const guards = () => screen.getByTestId('canvas').childElementCount;
  render(
    <View {...watchingTaps} testID="all">
      <View testID="canvas">
        <TapGuard />
      </View>
    </View>,
  );
  wait(400);
  // A touch alone is only remembered. It becomes the last tap, and brings the guard, when the
  // canvas says that it has opened something.
  act(() => touch(x));
  expect(guards()).toBe(0);
  act(noteCanvasTap);
  expect(guards()).toBe(1);
  wait(400);
  expect(guards()).toBe(0);
});

test('a tap for what has just closed by itself hits neither a button nor the canvas there', () => {
  const below = button('below');
  const all = (popup?: ReactNode) => (
    <View {...watchingTaps} testID="all">
      {below}
      <View testID="canvas">
        <TapGuard />
      </View>
      {popup}
    </View>
  );
  const popup = createRef<View>();
  const { rerender } = render(all(<View ref={popup} testID="popup" />));
  wait(1000);
  // The place is shrunk by `SLOP` on each side, to x - 6 up to x + 6, since nearness adds it
  // again. A tap at x + 20 is 14 from that edge, and so counts as on the popup.
  const place = new DOMRect(x - 30, -30, 60, 60);
  vi.spyOn(screen.getByTestId('popup'), 'getBoundingClientRect').mockReturnValue(place);
  const close = () => {
    act(() => closeUnasked(popup.current, () => rerender(all())));
    // Measuring answers through a callback, which may come by a timer; the popup closes only then.
    wait(1);
  };
  close();
  expect(screen.queryByTestId('popup')).toBeNull();
  expect(screen.getByTestId('canvas').childElementCount).toBe(1);
  wait(200);
  tap('below', { aside: 20 });
  expect(pressed).toEqual([]);
  wait(400);
  expect(screen.getByTestId('canvas').childElementCount).toBe(0);
  tap('below', { aside: 20 });
  expect(pressed).toEqual(['below']);
});

test('a native list takes no second tap on what has come to the place of something else', () => {
  render(
    <View {...watchingTaps} testID="all">
      {button('choose')}
    </View>,
  );
  // Reaches from x - 20 to x + 60, so that a touch at x lies within it.
  const card = (itemId: string) => ({
    key: 'tapItem',
    itemId,
    touchFrame: { x: x - 20, y: -20, width: 80, height: 40 },
  });
  const isStray = (itemId: string) => {
    // Each question uses up the touch, so a new one has to come before the next.
    touch(x);
    return isStrayInList(card(itemId));
  };
  tap('choose');
  wait(130);
  expect(isStray('A')).toBe(true);
  // A key presses without a finger.
  expect(isStrayInList(card('A'))).toBe(false);
  wait(400);
  // After 400 ms the first A is let through and becomes what was tapped last. The second is the
  // same thing, and B is something else at once.
  expect(['A', 'A', 'B'].map(isStray)).toEqual([false, false, true]);
});

test('taps in a row belong together, and one thing can be pressed as fast as one likes', () => {
  const { rerender } = render(button('more'));
  for (const _ of [1, 2, 3]) {
    tap('more');
    wait(100);
  }
  rerender(button('close'));
  // Each stray tap starts the pause again and still belongs to `more`. The sixth comes 650 ms
  // after `close` appeared, but only 130 after the fifth.
  for (const _ of [1, 2, 3, 4, 5, 6]) {
    tap('close');
    wait(130);
  }
  expect(pressed).toEqual(['more', 'more', 'more']);
  wait(400);
  tap('close');
  expect(pressed.at(-1)).toBe('close');
});

test('what is pressed rests while its work goes on', async () => {
  let end = () => {};
  const work = () => {
    pressed.push('asked');
    return new Promise<void>((resolve) => {
      end = resolve;
    });
  };
  render(button('ask', work));
  tap('ask');
  wait(1000);
  // As a key press it skips the check for strays, so only the unfinished work can hold it back.
  tap('ask', { detail: 0 });
  expect(pressed).toEqual(['asked']);
  // Awaited, so that what follows the promise has run before the next tap.
  await act(async () => end());
  tap('ask');
  expect(pressed).toEqual(['asked', 'asked']);
});
