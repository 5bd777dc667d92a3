import type { Page } from 'playwright-core';
import { differenceOf, pixelsOf } from '../canvas.ts';
import { addressOf } from '../device.ts';
import { linkOf } from '../service.ts';
import { controlsOf, press } from './controls.ts';
import { readUntil } from './patience.ts';
import type { Player } from './player.ts';

/** On the home of a phone everything else is a canvas. */
const phoneControls = /^(Channels|Scan a QR code|Menu|Page \d+)$/;

async function readNames({ page, kind }: Player): Promise<string[]> {
  if (kind !== 'ipad') {
    const names = (await controlsOf(page)).map(({ name }) => name);
    return names.filter((name) => !phoneControls.test(name));
  }
  const cards = await page.getByTestId(/profile_allcanvas_thumbnail/).all();
  const names = await Promise.all(cards.map((card) => card.getAttribute('aria-label')));
  return names.map((name) => name ?? '');
}

export const isSameOrder = (one: readonly string[], other: readonly string[]) =>
  one.join('\n') === other.join('\n');

export const isSameList = (one: readonly string[], other: readonly string[]) =>
  isSameOrder([...one].sort(), [...other].sort());

/** Nothing more is about to come. */
const SILENCE = 500;

/** Before the list is there, nothing stands below its title; an empty one says there that it is empty. */
const isListThere = async ({ page }: Player, names: readonly string[]) =>
  names.length > 0 || (await page.getByRole('heading').count()) > 1;

const LONGEST_LOADING = 20_000;

/**
 * The names of the canvases that the home lists, in its order, as soon as they are those that are
 * expected, or stay as they are.
 */
export async function listedBoards(
  player: Player,
  patience: number,
  expected?: readonly string[],
): Promise<string[]> {
  const read = async () => {
    const names = await readNames(player);
    return (await isListThere(player, names)) ? names : undefined;
  };
  const isRight = (names?: readonly string[], before?: readonly string[]) =>
    names !== undefined &&
    (expected
      ? isSameOrder(names, expected)
      : before !== undefined && isSameOrder(names, before) && player.network.silence > SILENCE);
  const names =
    (await readUntil(read, isRight, patience)) ?? (await readUntil(read, Boolean, LONGEST_LOADING));
  if (!names) throw new Error('the list of canvases never comes');
  return names;
}

/** Toolbar and bars lie beside it, on whatever side the user has put them. */
const drawnOn = { x: 160, y: 100, width: 1040, height: 820 };
/** Everybody opens other panels above it, and shows or hides comments. */
const nothingElse = '* { visibility: hidden !important } canvas { visibility: visible !important }';

/** What the window shows of a canvas. */
export type Look = Uint8ClampedArray;

export const canvasOf = (page: Page): Promise<Look> => pixelsOf(page, drawnOn, nothingElse);

export const followLink = (page: Page, boardId: string) => openLink(page, linkOf(boardId));

/** Shows the canvas to which a link leads. */
export async function openLink(page: Page, link: string, timeout = 30_000): Promise<void> {
  await page.goto(addressOf('ipad', `&link=${encodeURIComponent(link)}`));
  try {
    await page.getByRole('button', { name: 'Back to the canvases' }).waitFor({ timeout });
  } finally {
    // Devices are not started by the same link again, also when its answer got lost.
    await page.evaluate((address) => history.replaceState(null, '', address), addressOf('ipad'));
  }
}

/** Fits the first page of the open canvas into the window; each device knows which one it showed last. */
export async function fitCanvas({ page }: Player): Promise<void> {
  const number = await page
    .getByText(/^\d+ \/ \d+$/)
    .first()
    .innerText();
  for (let later = Number.parseInt(number, 10); later > 1; later -= 1)
    await press(page, 'Previous page');
  await press(page, /^\d+%$/);
  await press(page, /^Fit /);
}

/** A canvas that is opened again shows the page on which one was, until the device is started anew. */
export async function fitFirstPage(player: Player): Promise<void> {
  const { page } = player;
  await fitCanvas(player);
  const isBehind = async () =>
    (await controlsOf(page)).some(({ name }) => name === 'Previous page');
  if (!(await isBehind())) return;
  while (await isBehind()) await press(page, 'Previous page');
  await fitCanvas(player);
}

/**
 * What the devices show of the open canvas, as soon as all show the same, or it stays as it is. What came
 * after it was fitted may need more room.
 */
export function looksOf(
  players: readonly Player[],
  patience: number,
  expected?: Look,
): Promise<Look[]> {
  const isSame = (one: Look | undefined, other: Look | undefined) =>
    one !== undefined && other !== undefined && differenceOf(one, other) === 0;
  let reads = 0;
  const read = async () => {
    reads += 1;
    // Whoever can't do that shows something else, too.
    if (reads > 2) await Promise.all(players.map((player) => fitCanvas(player).catch(() => {})));
    return Promise.all(players.map(({ page }) => canvasOf(page)));
  };
  return readUntil(
    read,
    (looks, before) =>
      looks.every((look) => isSame(look, expected ?? looks[0])) &&
      (expected !== undefined ||
        (isSame(looks[0], before?.[0]) &&
          players.every(({ network }) => network.silence > SILENCE))),
    patience,
  );
}

/** The first words of all comments on the open canvas. */
export async function readComments({ page }: Player): Promise<string[]> {
  await press(page, /^Comments/);
  await press(page, /^All, \d+$/);
  const threads = await page.getByRole('button', { name: /^#\d+ / }).all();
  const items = await Promise.all(threads.map((thread) => thread.locator('..').innerText()));
  // Below the number and the author.
  return items.map((item) => item.split('\n')[2] ?? '').sort();
}
