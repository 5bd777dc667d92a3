import { differenceOf } from '../canvas.ts';
import { canvasOf } from './outlook.ts';
import type { Player } from './player.ts';
import { findLostWords } from './words.ts';

/** A failure is told soon after the answer that it comes from. */
const TELLING_TIME = 12_000;
/** What he types himself can't always be right. */
const ownFaults = /with this code/;
/** Whoever signs out before his words have arrived gets them back. */
const givenBack = /Copy my text$/;
const SIGN_OUT_TIME = 2000;

/** What is wrong on a device that nobody touches any more, whatever was done there. */
export async function findAtRest(player: Player): Promise<string[]> {
  const { name, kind, page, errors, failures, farewells, network, words } = player;
  const hasFailed = (at: number) =>
    network.mishaps.some((mishap) => mishap.at <= at + 500 && mishap.at > at - TELLING_TIME);
  const hasLeft = (at: number) =>
    farewells.some((farewell) => farewell <= at && farewell > at - SIGN_OUT_TIME);
  const untrue = failures.filter(
    ({ text, at }) =>
      !hasFailed(at) && !ownFaults.test(text) && !(givenBack.test(text) && hasLeft(at)),
  );
  const lost = await misplacedFocus(player);
  const shift = await findShift(player);
  const isRestless = await changesByItself(player);
  // Phones give them back when their field is opened again.
  const lostWords = kind === 'ipad' ? await findLostWords(page, words) : [];
  return [
    ...errors.map((error) => `${name} has an error: ${error}`),
    ...untrue.map(({ text }) => `${name} says “${text}”, but nothing had failed`),
    ...lostWords.map((text) => `${name} has lost the words “${text}”`),
    ...(lost ? [`${name} has the focus ${lost}`] : []),
    ...(isRestless ? [`${name} changes its canvas, though nobody touches it`] : []),
    ...(shift ? [`${name} shows its whole screen moved by ${shift} points`] : []),
  ];
}

/** Milliseconds for which a canvas is looked at. */
const STILLNESS = 2000;

/** Whether pages, strokes or the view change, of a canvas whose user follows nobody. */
async function changesByItself({ page }: Player): Promise<boolean> {
  const before = await canvasOf(page);
  await page.waitForTimeout(STILLNESS);
  const hasChanged = differenceOf(before, await canvasOf(page)) > 0;
  return (
    hasChanged &&
    !(await page
      .getByText(/Following/)
      .first()
      .isVisible())
  );
}

const misplacedFocus = ({ page }: Player): Promise<string | undefined> =>
  page.evaluate(() => {
    const focused = document.activeElement;
    if (!focused || focused === document.body) {
      return document.querySelector('[aria-modal=true]') ? 'outside of the open dialog' : undefined;
    }
    if (!focused.closest('[inert], [aria-hidden=true]')) return undefined;
    return `on something hidden: ${focused.outerHTML.slice(0, 300)}`;
  });

/** Lists scroll, but what fills the window never does, not even when something beyond it gets the focus. */
const findShift = ({ page }: Player): Promise<number | undefined> =>
  page.evaluate(() => {
    const isWhole = ({ clientWidth, clientHeight }: Element) =>
      clientWidth >= innerWidth && clientHeight >= innerHeight;
    const isFixed = (element: Element) =>
      element === document.scrollingElement || getComputedStyle(element).overflow === 'hidden';
    return [...document.querySelectorAll('*')]
      .filter((element) => element.scrollTop + element.scrollLeft !== 0)
      .filter((element) => isWhole(element) && isFixed(element))
      .map((element) => element.scrollTop + element.scrollLeft)[0];
  });
