import type { Locator } from 'playwright-core';
import { type Cast, meetingPlace } from './cast.ts';
import { press } from './controls.ts';
import { copyLink } from './links.ts';
import { followLink } from './outlook.ts';
import { readUntil } from './patience.ts';
import { inCloud } from './places.ts';
import { goHome, type Player } from './player.ts';
import { mayOpen } from './secrets.ts';

/** What can be seen in the end, as far as somebody could look. */
export interface Outcome {
  /** The canvases that each device lists in the place where all work. */
  readonly lists: ReadonlyMap<Player, readonly string[]>;
  /** On the common canvas. */
  readonly comments: readonly string[] | undefined;
  /** What the device lists there in the trash, or wherever else these buttons lead. */
  listBehind(
    player: Player,
    buttons: readonly (string | RegExp)[],
  ): Promise<readonly string[] | undefined>;
}

/** The last thing that somebody did, which nobody changes any more. */
export interface Deed {
  readonly what: string;
  readonly by: Player;
  readonly since: number;
  /** In which words the device says that it failed. */
  readonly failure: RegExp;
  /** Nothing when nobody could look. */
  isDone(outcome: Outcome): Promise<boolean | undefined>;
}

const hasFailed = ({ by, since, failure }: Pick<Deed, 'by' | 'since' | 'failure'>) =>
  by.failures.some(({ text, at }) => at >= since && failure.test(text));

/** What the device said of it must be so. */
export async function judge(deed: Deed, outcome: Outcome): Promise<string[]> {
  const { what, by, since } = deed;
  const isFailure = hasFailed(deed);
  const isDone = await deed.isDone(outcome);
  if (isDone === undefined || isDone !== isFailure) return [];
  if (!isFailure) return [`${by.name} ${what}, which isn't so`];
  // Whoever hears nothing can't know.
  const isOpen = by.network.mishaps.some(({ at, outcome }) => at >= since && outcome === 'lost');
  return isOpen ? [] : [`${by.name} ${what}, which was reported as failed`];
}

const ANSWER_TIME = 15_000;

/** Waits until the device says that it is done, or failed. Of what it says nothing of, nothing can be wrong. */
export async function hearOf(
  deed: Deed,
  isSaid: () => Promise<boolean>,
): Promise<Deed | undefined> {
  const isAnswered = async () => hasFailed(deed) || (await isSaid());
  return (await readUntil(isAnswered, Boolean, ANSWER_TIME)) ? deed : undefined;
}

export async function comment(by: Player, { place }: Cast): Promise<Deed | undefined> {
  const { page, email } = by;
  if (!inCloud(place) || !(await mayOpen(email, meetingPlace))) return undefined;
  await goHome(by);
  await followLink(page, meetingPlace);
  await copyLink(page);
  await press(page, /^Comments/);
  await page.mouse.click(700, 800);
  const since = Date.now();
  const text = `Said at ${since}`;
  const field = page.getByRole('textbox', { name: 'Add a comment' });
  await field.fill(text);
  await press(page, 'Send');
  const isDone = async ({ comments }: Outcome) => comments?.includes(text);
  const what = `wrote “${text}” on the common canvas`;
  return hearOf({ what, by, since, failure: /add your comment/, isDone }, () => isGone(field));
}

export const isGone = async (view: Locator) => !(await view.isVisible());
