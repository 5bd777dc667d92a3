import type { Page } from 'playwright-core';
import { boardCalled } from '../home.ts';
import { controlsOf, press } from './controls.ts';
import { type Deed, hearOf, isGone } from './deeds.ts';
import { inCloud, type Place, showPlace, spaces } from './places.ts';
import { goHome, type Player, takeBack } from './player.ts';

/** Something that is done with a canvas by its menu. */
interface Work {
  /** How a story tells it. */
  readonly verb: string;
  /** The menu is that of the open canvas. */
  readonly isInside?: boolean;
  /** What is pressed in the menu and in dialogs. */
  readonly presses: readonly (string | RegExp)[];
  readonly failure: RegExp;
  /** Whether the device says that it is done. */
  isSaid(page: Page, board: string): Promise<boolean>;
  /** So often the canvas is listed in the end, behind these buttons or else where all work. */
  readonly copies: number;
  readonly behind?: readonly (string | RegExp)[];
}

const isUnlisted = (page: Page, board: string) => isGone(boardCalled(page, board));
const says = (text: string) => (page: Page) => page.getByText(text).first().isVisible();

const duplicate: Work = {
  verb: 'duplicated',
  presses: ['Duplicate'],
  failure: /duplicate the canvas/,
  isSaid: says('Canvas duplicated'),
  copies: 2,
};

const remove: Work = {
  verb: 'deleted',
  presses: ['Delete', 'Delete'],
  failure: /delete the canvas/,
  isSaid: isUnlisted,
  copies: 0,
};

/** From the trash, as the next. */
const restore: Work = {
  verb: 'restored',
  presses: ['Restore'],
  failure: /restore the canvas/,
  isSaid: isUnlisted,
  copies: 1,
};

const removeForGood: Work = {
  verb: 'deleted for good',
  presses: ['Delete for good', 'Delete'],
  failure: /delete the canvas/,
  isSaid: isUnlisted,
  copies: 0,
  behind: ['Trash'],
};

const moveTo = (folder: string): Work => ({
  verb: `moved to “${folder}”`,
  presses: ['Move to folder', folder, 'Move'],
  failure: /move to/,
  async isSaid(page) {
    // It is asked once more where others gain or lose sight of the canvas.
    const question = page.getByRole('dialog', { name: /^Move .*\?$/ });
    if (await question.isVisible()) await press(page, 'Move');
    return says(`Moved to “${folder}”`)(page);
  },
  copies: 1,
  behind: [/^All folders/, folder],
});

const takeOffline: Work = {
  verb: 'took offline',
  isInside: true,
  presses: [/^Take offline/, 'Take offline', 'Take offline'],
  failure: /take the canvas offline/,
  isSaid: (page) => page.getByRole('button', { name: 'Kept offline' }).isVisible(),
  copies: 1,
  behind: [spaces, /^Canvases from/, 'This device', 'Private'],
};

async function openMenu(page: Page, board: string, isInside = false): Promise<void> {
  if (isInside) {
    await boardCalled(page, board).click();
    // The home lies over the canvas for a moment, with the same name on it.
    await page.getByRole('button', { name: 'Back to the canvases' }).click({ trial: true });
  }
  await press(page, isInside ? board : `More for “${board}”`);
}

async function carryOut(work: Work, by: Player, board: string): Promise<Deed | undefined> {
  const { page } = by;
  const { verb, presses, failure, copies, behind } = work;
  const since = Date.now();
  await openMenu(page, board, work.isInside);
  for (const name of presses) await press(page, name);
  const deed: Deed = {
    what: `${verb} “${board}”`,
    by,
    since,
    failure,
    async isDone({ lists, listBehind }) {
      const list = behind ? await listBehind(by, behind) : lists.get(by);
      return list && list.filter((name) => name.startsWith(board)).length === copies;
    },
  };
  return hearOf(deed, () => work.isSaid(page, board));
}

/** Answers the only question of a dialog. */
async function enter(page: Page, title: string, name: string): Promise<() => Promise<boolean>> {
  const field = page.getByRole('textbox', { name: title });
  await field.fill(name);
  await press(page, 'Done');
  return () => isGone(field);
}

async function makeBoard(page: Page): Promise<void> {
  await press(page, 'New canvas');
  const back = 'Back to the canvases';
  // Some have chosen not to be asked for its size any more.
  const pressed = await press(page, new RegExp(`^(Infinite canvas|${back})$`));
  if (pressed !== back) await press(page, back);
}

/** Gives a canvas a name that no other has. */
async function nameBoard(by: Player, board: string): Promise<Deed | undefined> {
  const { page } = by;
  const menu = /^More for “(?!Named at)/;
  if (!(await controlsOf(page)).some(({ name }) => menu.test(name))) await makeBoard(page);
  await press(page, menu);
  await press(page, 'Rename');
  const since = Date.now();
  const isClosed = await enter(page, 'Rename', board);
  const what = `named a canvas “${board}”`;
  const isDone: Deed['isDone'] = async ({ lists }) => lists.get(by)?.includes(board);
  return hearOf({ what, by, since, failure: /rename the canvas/, isDone }, isClosed);
}

async function makeFolder(page: Page): Promise<string> {
  const folder = `Made at ${Date.now()}`;
  await press(page, 'New folder');
  await enter(page, 'New folder', folder);
  return folder;
}

/** What becomes of a canvas. */
export const fates = [
  'named',
  'filed',
  'restored',
  'taken',
  'duplicated',
  'gone',
  'deleted',
] as const;
export type Fate = (typeof fates)[number];

/** Names a canvas of the place, so that it can be told from others, and does something with it. */
export async function decide(by: Player, place: Place, fate: Fate): Promise<Deed | undefined> {
  const { page } = by;
  await goHome(by);
  // Everybody has canvases of his own on a device.
  await takeBack(by);
  await showPlace(by, place);
  const board = `Named at ${Date.now()}`;
  const naming = await nameBoard(by, board);
  if (!naming || fate === 'named') return naming;
  if (fate === 'duplicated') return carryOut(duplicate, by, board);
  if (fate === 'taken') return inCloud(place) ? carryOut(takeOffline, by, board) : naming;
  if (fate === 'filed') return carryOut(moveTo(await makeFolder(page)), by, board);
  const removal = await carryOut(remove, by, board);
  // Only the service has a trash.
  if (!removal || fate === 'deleted' || !inCloud(place)) return removal;
  await press(page, 'Trash');
  return carryOut(fate === 'restored' ? restore : removeForGood, by, board);
}
