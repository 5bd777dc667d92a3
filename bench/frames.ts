import type { Locator } from 'playwright-core';
import { median } from './median';

/** With 60 frames a second. What takes longer than half a frame more is seen to jerk. */
const LATE = 1.5 * (1000 / 60);

/** Scrolls the list around something as fast as a finger flings. Yields the milliseconds of each frame. */
export const scrollFrames = (inList: Locator, step = 60) =>
  inList.evaluate(async (element, by) => {
    let list: Element | null = element;
    while (list && list.scrollHeight <= list.clientHeight + 1) list = list.parentElement;
    if (!list) throw new Error('Nothing scrolls.');
    const frames: number[] = [];
    let before = await new Promise(requestAnimationFrame);
    while (frames.length < 300) {
      list.scrollTop += by;
      const now = await new Promise(requestAnimationFrame);
      frames.push(now - before);
      before = now;
    }
    list.scrollTop = 0;
    return frames;
  }, step);

export function reportFrames(deed: string, frames: readonly number[]): void {
  const late = frames.filter((time) => time > LATE).length;
  const [middle, worst] = [median(frames), Math.max(...frames)].map((time) => time.toFixed(1));
  const figures = `median ${middle} ms, worst ${worst} ms, late ${late} of ${frames.length}`;
  console.log(`each frame of ${deed}: ${figures}`);
}
