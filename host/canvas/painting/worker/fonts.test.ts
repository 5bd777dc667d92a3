/*
 * Settles font loads by hand on a faked clock, to check how long a text waits for its letters and
 * when a late font is announced.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/** By the letters that are asked for. */
const answers = new Map<string, { resolve(): void; reject(error: Error): void }>();

beforeEach(() => {
  vi.useFakeTimers();
  // The module keeps its loads and `isLate` at its top level and reads `fonts` on import, so each
  // test imports a fresh copy after the stub is set.
  vi.resetModules();
  answers.clear();
  const load = (_: string, letters: string) =>
    new Promise<void>((resolve, reject) => answers.set(letters, { resolve, reject }));
  vi.stubGlobal('fonts', { load });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function begin() {
  const { loadFonts, areLettersMissing } = await import('./fonts');
  const arrived = vi.fn();
  const loaded: string[] = [];
  const load = (text: string) => void loadFonts(text, arrived).then(() => loaded.push(text));
  return { load, loaded, arrived, areLettersMissing };
}

test('a text waits for all of its letters, whoever has asked for them first', async () => {
  const { load, loaded, arrived } = await begin();
  load('abc');
  load('cab');
  load('cd');
  // 'cd' asked just for 'd', as 'c' was on its way with 'abc'; so it still waits for that load.
  answers.get('d')?.resolve();
  await vi.advanceTimersByTimeAsync(100);
  expect(loaded).toEqual([]);
  answers.get('abc')?.resolve();
  await vi.advanceTimersByTimeAsync(100);
  expect(loaded).toEqual(['abc', 'cab', 'cd']);
  load('dad');
  await vi.advanceTimersByTimeAsync(0);
  expect(loaded).toContain('dad');
  expect(arrived).not.toHaveBeenCalled();
});

test('a font that is late or fails at first is told of when it comes', async () => {
  const { load, loaded, arrived, areLettersMissing } = await begin();
  load('abc');
  answers.get('abc')?.reject(new Error('There is no network.'));
  await vi.advanceTimersByTimeAsync(4000);
  expect([loaded, areLettersMissing()]).toEqual([['abc'], true]);
  // At 8000 ms the pause of 5000 after the failure is over: the letters were asked for again, and
  // `answers` holds the new load.
  await vi.advanceTimersByTimeAsync(4000);
  answers.get('abc')?.resolve();
  await vi.advanceTimersByTimeAsync(0);
  expect(arrived).toHaveBeenCalledOnce();
  expect(areLettersMissing()).toBe(false);
});
