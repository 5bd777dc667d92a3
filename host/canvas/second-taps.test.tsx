/*
 * Taps a menu that removes itself, then the page beneath, and notes which taps still reach the
 * page. The guard listens on their common parent in the capture phase, so what it stops never gets
 * to the page's own listener.
 */
import { expect, test } from 'vitest';
import { guardFromSecondTaps } from './second-taps';

test('a second tap on a menu that has gone does nothing to what lay below it', () => {
  const [place, page, menu] = ['place', 'page', 'menu'].map(() => document.createElement('div'));
  if (!place || !page || !menu) throw new Error('There is no document.');
  place.append(page, menu);
  guardFromSecondTaps(place, page);
  const touched: string[] = [];
  page.addEventListener('pointerdown', () => touched.push('page'));
  menu.addEventListener('click', () => menu.remove());
  const tap = (target: HTMLElement, clientX: number, at: number) => {
    for (const name of ['pointerdown', 'click']) {
      const event = new MouseEvent(name, { bubbles: true, clientX, detail: 1 });
      // The timeStamp of an event is read-only, so an own property covers it and no real waiting
      // is needed.
      target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: at }));
    }
  };
  tap(menu, 100, 1000);
  tap(page, 104, 1200);
  // This is 500 after the tap on the menu but only 300 after the stray one at 1200, which started
  // the wait of 400 anew.
  tap(page, 104, 1500);
  expect(touched).toEqual([]);
  tap(page, 104, 2000);
  expect(touched).toEqual(['page']);

  // Elsewhere work goes on at once, and so does what the page itself was tapped for.
  tap(page, 104, 2100);
  place.append(menu);
  tap(menu, 100, 3000);
  tap(page, 300, 3100);
  expect(touched).toEqual(['page', 'page', 'page']);
});
