/*
 * Checks where the view comes to rest as a keyboard rises and falls. Keyboard subscriptions are
 * caught in a shared map, so a test must render the view before show or hide can call them. Fake
 * time then carries the animation on, and the shift is read back from the element's style.
 */
import { act, cleanup, render, screen } from '@testing-library/react';
import { Keyboard } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { KeyboardAvoidingView } from './keyboard-avoiding-view';

// In tests the toolkit leaves movements out, and here they matter.
vi.hoisted(() => vi.stubEnv('NODE_ENV', 'development'));

const listeners = new Map<string, (event: object) => void>();

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    // Will and Did names share one key, so the tests fit either platform's events.
    listeners.set(name.replace(/^keyboard(Will|Did)/, ''), listener as (event: object) => void);
    return { remove() {} } as ReturnType<typeof Keyboard.addListener>;
  });
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
/** How far it has moved down. */
const shift = () => {
  const { transform } = screen.getByTestId('moving').style;
  return Number(/translateY\((.*)px\)/.exec(transform)?.[1] ?? 0);
};
/** Something inside, by its place before anything moves. */
const at = (top: number, height: number) => ({
  current: {
    isFocused: () => true,
    // Adds the current shift, as a real measurement would while the view is moving.
    measureInWindow: (tell: (x: number, y: number, width: number, height: number) => void) =>
      tell(0, top + shift(), 100, height),
  },
});

/** A keyboard of 300 points in a window of 800, which tells of itself so many times. */
async function show(times = 1, pause = 80) {
  for (let time = 0; time < times; time++) {
    act(() => listeners.get('Show')?.({ endCoordinates: { screenY: 500 }, duration: 250 }));
    // With 80 of 250 milliseconds gone, the next event meets a movement that is still under way.
    await pass(pause);
  }
  await pass(1000);
}
const hide = () => act(() => listeners.get('Hide')?.({ duration: 250 }));

test.each([
  ['once', 1],
  ['several times while it rises', 4],
])('what is written stands above a keyboard that tells of itself %s', async (_, times) => {
  render(<KeyboardAvoidingView testID="moving" keyboardAvoidRef={at(600, 100)} />);
  await show(times);
  // The content ends at 700 and may reach 484, so it moves by -216.
  expect(shift()).toBeCloseTo(500 - 16 - 700);
  hide();
  // Too short for the way down, so the keyboard returns while the view is still shifted.
  await pass(30);
  await show();
  expect(shift()).toBeCloseTo(500 - 16 - 700);
  hide();
  await pass(1000);
  expect(shift()).toBeCloseTo(0);
});

test('the field stays in the window, though not all that belongs to it does', async () => {
  render(
    <KeyboardAvoidingView
      testID="moving"
      keyboardAvoidRef={at(100, 600)}
      keyboardInputRef={at(140, 40)}
    />,
  );
  await show();
  // Clearing the keyboard would take -216, which puts the field at -76; the move stops at -124,
  // with the field at 16.
  expect(shift()).toBeCloseTo(16 - 140);
});
