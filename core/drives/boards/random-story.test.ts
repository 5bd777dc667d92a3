/*
 * Plays random stories in which several tablets change the boards of one drive at once, while
 * requests fail and the folder comes and goes, and then checks what is left. The steps of a story
 * start their changes without waiting for them, so that these overlap, and Memory collects how
 * each one ended. Once the trouble is over, a tablet that has read nothing so far must find every
 * noted stroke and board on the drive, and no name whose change was reported as failed.
 */
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import type { DriveFiles } from '../../../service/records/drive-files';
import { startDrives } from '../../../service/testing/drives';
import { type ProviderApp, providerApps } from '../../model/drives/providers';
import { SeededRandom } from '../../testing/seeded-random';
import { StoryTime } from '../../testing/story-time';
import { UnsteadyNetwork } from '../../testing/unsteady-network';
import { OlderTablet } from './testing/older-tablet';

/** "300" or "40-60" tells stories of other seeds than the usual few. */
const [first = 1, last = first] = (process.env.PLIM_STORIES ?? '1').split('-').map(Number);
/**
 * "40-60" gives the 21 seeds from 40 to 60; "300" gives only 300, as the end falls back to the
 * beginning.
 */
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);
const CHANGES = 40;
const TRASH = 'smart.DELETED_BOARDS';
const limit = { timeout: 60_000 };

// Of twins, the one whose identifier comes first counts.
vi.mock('../../../service/records/ids', async (importOriginal) => {
  const { randomString } = await import('../../base/random');
  return { ...(await importOriginal<object>()), newId: () => randomString(22) };
});

const network = new UnsteadyNetwork(/^$/);
const time = new StoryTime();
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
/**
 * Kept before the first stub, or each new tablet would wrap the fetch of the one before.
 */
const send = globalThis.fetch;
let drives: Awaited<ReturnType<typeof startDrives>>;
beforeAll(async () => {
  drives = await startDrives();
});
afterAll(() => {
  drives.close();
  vi.unstubAllGlobals();
});

/**
 * The modules are reset so that each tablet gets a core with a state of its own. Tablets must
 * start one after the other, since the stub and the module registry are shared.
 */
async function startTablet(provider: ProviderApp, accessToken: string) {
  vi.stubGlobal('fetch', network.fetchBy(time.fetchBy(send)));
  vi.resetModules();
  return (await import('./testing/tablet')).startTablet(drives, provider, accessToken);
}
type Tablet = Awaited<ReturnType<typeof startTablet>>;

/** What the user of a tablet was told about what they did. */
class Memory {
  /** The identifiers of boards. */
  readonly made = new Set<string>();
  /**
   * Holds names as "board 7" or "name 9", which the last check looks for among the boards.
   */
  readonly failed = new Set<string>();
  readonly drawn = new Set<string>();
  private readonly open = new Set<Promise<unknown>>();

  /**
   * The kept promise never rejects: a failure only puts the label into the failed ones. That lets
   * settled() wait for all of them without stopping at the first error.
   */
  note(what: string, work: Promise<unknown>): void {
    const noted = work.catch(() => this.failed.add(what)).finally(() => this.open.delete(noted));
    this.open.add(noted);
  }

  async settled(): Promise<void> {
    await Promise.all(this.open);
  }
}

/**
 * Of the chances, 15% make a board, 10% rename one, 5% throw one away and 70% draw. An empty list
 * leads to a new board whatever the chance. The step in each name and stroke makes it unique, so
 * that a loss can be told from the text alone.
 */
function changeAnything(tablet: Tablet, random: SeededRandom, told: Memory, step: number): void {
  const work = async () => {
    const boards = await tablet.list();
    const board = random.pick(boards);
    const chance = random.next();
    if (!board || chance < 0.15) {
      const boardName = `board ${step}`;
      const making = tablet.api.createBoard({ boardName });
      told.note(
        boardName,
        making.then(({ boardId }) => told.made.add(boardId)),
      );
    } else if (chance < 0.25) {
      const name = `name ${step}`;
      const { boardId } = board;
      told.note(name, tablet.api.setBoardName({ boardId, boardName: name }));
    } else if (chance < 0.3) {
      const boardIds = [board.boardId];
      const channelId = 'smart.ALL_BOARDS';
      told.note(`trash ${board.boardId}`, tablet.api.deleteBoards({ boardIds, channelId }));
    } else {
      // Nobody draws on what is not open.
      if ((await tablet.openById(board.boardId)) === undefined) return;
      // Noted before the drawing and whether or not it can be saved at once: a stroke on an open
      // board has to arrive in the end.
      told.drawn.add(`stroke${step}`);
      tablet.drawOn(board.boardId, `stroke${step}`);
    }
  };
  // A list or board that can't be read in times of trouble just ends this step; unhandled, the
  // rejection would fail the run.
  work().catch(() => {});
}

/** It works on what it has last read, and sometimes that was long ago. */
function drawOnOlder(older: OlderTablet, random: SeededRandom, told: Memory, step: number): void {
  const isUpToDate = random.isLucky(0.6);
  const work = async () => {
    if (isUpToDate) await older.open();
    const name = random.pick(older.names);
    if (!name) return;
    await older.draw(name, `older${step}`);
    told.drawn.add(`older${step}`);
  };
  // The catch keeps the chain going, or one failed drawing would skip all later ones. The stroke
  // of a failed drawing was not noted, so nobody expects it.
  older.work = older.work.then(work).catch(() => {});
}

/** For a while the consent has run out, or the drive is full. */
function changeTrouble(random: SeededRandom): void {
  // Has to be read before the faults are cleared. Trouble that is still there only ends, and new
  // trouble comes only where there was none.
  const hadNone = drives.faults.all.length === 0;
  drives.faults.clear();
  const kind = random.pick(['expired', 'full'] as const);
  if (hadNone && kind) drives.faults.add({ kind, method: '', path: '/drives/*', left: 20 });
}

/** Elsewhere it would come back under another name when there is a new one. */
function changeTrash(files: DriveFiles): void {
  const folder = files.withTrash.find(({ name }) => name === 'PlimBoards');
  if (!folder) return;
  if (files.isTrashed(folder)) files.restore(folder.id);
  else files.trash(folder.id);
}

const stories = Object.values(providerApps).flatMap((provider) =>
  seeds.flatMap((seed) => [false, true].map((hasOlder) => ({ provider, seed, hasOlder }))),
);

test.for(stories)(
  'nothing is lost on $provider in story $seed, an older tablet among them: $hasOlder',
  limit,
  async ({ provider, seed, hasOlder }) => {
    const { files, accessToken } = drives.connect(provider);
    const start = () => startTablet(provider, accessToken);
    // All share one access token and thus one drive. The older tablet takes the place of the
    // third.
    const tablets = [await start(), await start()];
    if (!hasOlder) tablets.push(await start());
    const observer = await start();
    const older = hasOlder ? new OlderTablet(provider, accessToken) : undefined;
    time.begin(seed);
    onTestFinished(() => time.end());
    await time.passUntilDone(tellStory({ provider, seed, files, tablets, observer, older }));
  },
);

interface Cast {
  provider: ProviderApp;
  seed: number;
  files: DriveFiles;
  tablets: Tablet[];
  /** It knows nothing of all that has happened. */
  observer: Tablet;
  older?: OlderTablet;
}

async function tellStory({ provider, seed, files, tablets, observer, older }: Cast): Promise<void> {
  const random = new SeededRandom(seed);
  const told = new Memory();
  await Promise.all(tablets.map((tablet) => tablet.names()));

  // The network has its own sequence, so that the number of requests doesn't shift the choices of
  // the story.
  network.random = new SeededRandom(-seed);
  for (let step = 0; step < CHANGES; step += 1) {
    const tablet = random.pick(tablets);
    if (tablet) changeAnything(tablet, random, told, step);
    if (older && step % 5 === 0) drawOnOlder(older, random, told, step);
    if (provider === 'google' && random.isLucky(0.1)) changeTrash(files);
    if (random.isLucky(0.1)) changeTrouble(random);
    await pause(random.below(2000));
  }
  network.random = undefined;
  // The folder of boards may be in the trash when the steps end, and the checks need it back.
  for (const { id } of files.withTrash) files.restore(id);
  drives.faults.clear();
  // Waits only after the faults are gone, so that work still under way can end well.
  await Promise.all([told.settled(), older?.work]);
  await pause(30_000);

  const everything = async (tablet: Tablet) => {
    const boards = [...(await tablet.allStrokes()), ...(await tablet.allStrokes(TRASH))];
    return boards.join(' ').split(' ');
  };
  // What the tablets read is dropped, but they must look first: they may still hold changes that
  // the drive has lost, and the observer sees only what is there.
  await eventually(async () => {
    for (const tablet of tablets) await everything(tablet);
    const there = await everything(observer);
    expect([...told.drawn].filter((stroke) => !there.includes(stroke))).toEqual([]);
    const listed = (await boardsOf(observer)).map(({ boardId }) => boardId);
    expect([...told.made].filter((boardId) => !listed.includes(boardId))).toEqual([]);
  });
  // Whoever made it takes it back as soon as they find it there, unless somebody has drawn on it by then.
  await eventually(async () => {
    for (const tablet of [...tablets, observer]) await tablet.names();
    const unexpected = [];
    for (const { boardId, boardName = '' } of await boardsOf(observer)) {
      const isNew = boardName.startsWith('board');
      const isFailed = told.failed.has(boardName);
      // A failed renaming must never show. A failed creation may, if the observer finds something
      // on the board: here an empty answer doesn't count, while for drawing anything but undefined
      // will do.
      if (isFailed && !(isNew && (await observer.openById(boardId)))) unexpected.push(boardName);
    }
    expect(unexpected).toEqual([]);
  });
}

const boardsOf = async (tablet: Tablet) => [
  ...(await tablet.list()),
  ...(await tablet.list(TRASH)),
];

/**
 * Tries 30 times with 29 pauses between, up to 290 seconds by the clock of setTimeout, and then
 * throws the last error, which lists what is missing or unexpected.
 */
async function eventually(check: () => Promise<void>): Promise<void> {
  for (let tried = 1; ; tried += 1) {
    try {
      return await check();
    } catch (error) {
      if (tried === 30) throw error;
    }
    await pause(10_000);
  }
}
