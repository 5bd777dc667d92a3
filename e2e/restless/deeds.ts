import type { Locator } from 'playwright-core';
import { type Cast, meetingPlace } from './cast.ts';
import { controlsOf, press } from './controls.ts';
import { followLink } from './outlook.ts';
import { readUntil } from './patience.ts';
import { inCloud, showPlace } from './places.ts';
import { goHome, type Player } from './player.ts';
import { mayOpen } from './secrets.ts';

/** What is listed on each device in the end, and said on the common canvas, as far as somebody could look. */
export interface Outcome {
  readonly lists: ReadonlyMap<Player, readonly string[]>;
  readonly comments: readonly string[] | undefined;
}

/** The last thing that somebody did, which nobody changes any more. */
export interface Deed {
  readonly what: string;
  readonly by: Player;
  readonly since: number;
  /** In which words the device says that it failed. */
  readonly failure: RegExp;
  /** Nothing when nobody could look. */
  isDone(outcome: Outcome): boolean | undefined;
}

const hasFailed = ({ by, since, failure }: Pick<Deed, 'by' | 'since' | 'failure'>) =>
  by.failures.some(({ text, at }) => at >= since && failure.test(text));

/** What the device said of it must be so. */
export function judge(deed: Deed, outcome: Outcome): string[] {
  const { what, by, since } = deed;
  const isFailure = hasFailed(deed);
  const isDone = deed.isDone(outcome);
  if (isDone === undefined || isDone !== isFailure) return [];
  if (!isFailure) return [`${by.name} ${what}, which is missing`];
  // Whoever hears nothing can't know.
  const isOpen = by.network.mishaps.some(({ at, outcome }) => at >= since && outcome === 'lost');
  return isOpen ? [] : [`${by.name} ${what}, which was reported as failed`];
}

const ANSWER_TIME = 15_000;

/**
 * The device says that it is done by closing the field, or else that it failed. Of what it says nothing of,
 * nothing can be wrong.
 */
async function hearOf(deed: Deed, field: Locator): Promise<Deed | undefined> {
  const isAnswered = async () => hasFailed(deed) || !(await field.isVisible());
  return (await readUntil(isAnswered, Boolean, ANSWER_TIME)) ? deed : undefined;
}

export async function nameBoard(by: Player, { place }: Cast): Promise<Deed | undefined> {
  const { page } = by;
  await goHome(by);
  await showPlace(by, place);
  const menu = /^More for/;
  if (!(await controlsOf(page)).some(({ name }) => menu.test(name))) return undefined;
  await press(page, menu);
  await press(page, 'Rename');
  const since = Date.now();
  const name = `Named at ${since}`;
  const field = page.getByRole('textbox', { name: 'Rename' });
  await field.fill(name);
  await press(page, 'Done');
  const isDone = ({ lists }: Outcome) => lists.get(by)?.includes(name);
  const what = `named a canvas “${name}”`;
  return hearOf({ what, by, since, failure: /rename the canvas/, isDone }, field);
}

export async function comment(by: Player, { place }: Cast): Promise<Deed | undefined> {
  const { page, email } = by;
  if (!inCloud(place) || !(await mayOpen(email, meetingPlace))) return undefined;
  await goHome(by);
  await followLink(page, meetingPlace);
  await press(page, /^Comments/);
  await page.mouse.click(700, 800);
  const since = Date.now();
  const text = `Said at ${since}`;
  const field = page.getByRole('textbox', { name: 'Add a comment' });
  await field.fill(text);
  await press(page, 'Send');
  const isDone = ({ comments }: Outcome) => comments?.includes(text);
  const what = `wrote “${text}” on the common canvas`;
  return hearOf({ what, by, since, failure: /add your comment/, isDone }, field);
}
