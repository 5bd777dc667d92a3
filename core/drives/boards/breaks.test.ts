/*
 * Checks what two tablets see of one drive when requests to it go wrong partway through an
 * operation. The looping tests repeat one operation, let `spared` grow by one each round, and stop
 * after the first round that ends before its fault has begun. The other tests wrap the global
 * `fetch` themselves, to lose answers from one chosen request on. Once faults are over, the lists
 * and strokes that the tablets read have to match what was reported as done or failed.
 */
import { expect, test, vi } from 'vitest';
import { prepareTablets } from './testing';
import { OlderTablet } from './testing/older-tablet';

const { startTwo, fail, heal } = prepareTablets();
type Tablet = Awaited<ReturnType<typeof startTwo>>['mine'];

/** Each drive answers to broken-off saves in its own way: it allows twins, writes over, or refuses. */
const breaks = [
  ['google', 'as the line is dead from then on', { kind: 'cut', left: undefined }],
  ['google', 'as answers get lost', { kind: 'lost', left: 3 }],
  ['google', 'as the drive answers rubbish', { kind: 'text', left: 3 }],
  ['dropbox', 'as answers get lost', { kind: 'lost', left: 3 }],
  ['dropbox', 'as the drive is full', { kind: 'full', left: undefined }],
  ['onedrive', 'as answers get lost', { kind: 'lost', left: 3 }],
  ['onedrive', 'as the consent is withdrawn', { kind: 'expired', left: undefined }],
  ['box', 'by requests that fail', { kind: 'error', left: 3 }],
] as const;

test.each(breaks)(
  'a save on %s that breaks off %s loses nothing, wherever that is',
  async (...given) => {
    // The second value of a row only completes the test's title.
    const [provider, , fault] = given;
    const { mine, other } = await startTwo(provider, ['Other', 'Garden']);
    let strokes = '';
    // Round 0 spares nothing and round 4 spares four, so the fault begins a little later each
    // time. There is no fixed bound, as the number of rounds follows from how much a save has to
    // send.
    for (let step = 0, isWhole = false; !isWhole; step += 1) {
      await mine.draw('Garden', `s${step}`);
      const struck = fail({ ...fault, spared: step });
      const outcome = await mine.uploaded();
      // The save came to its end before the fault began.
      isWhole = (struck.spared ?? 0) > 0;
      heal();

      // A failed save may have reached the drive or not, so the other tablet may find either
      // state. After a failure in round 2 that is `s0 s1 s2` or `s0 s1`; after `done` only the
      // first will do.
      const before = strokes;
      strokes = `${strokes} s${step}`.trim();
      other.restart({ asNew: true });
      expect(await other.names()).toEqual(['Other', 'Garden']);
      expect(outcome === 'done' ? [strokes] : [strokes, before]).toContain(
        await other.open('Garden'),
      );

      // The application starts anew, and finishes what was left to be done.
      mine.restart();
      await mine.names();
      expect(await mine.open('Garden')).toBe(strokes);
      // The older state is no longer accepted from here on: a save that failed has to succeed now,
      // and its stroke has to reach the other tablet.
      if (outcome === 'failed') expect(await mine.uploaded()).toBe('done');
      expect(await other.open('Garden')).toBe(strokes);
    }
  },
);

test.each([
  ['google', 'listed'],
  ['dropbox', 'listed'],
  ['dropbox', 'in the trash'],
  ['onedrive', 'listed'],
  ['box', 'listed'],
] as const)(
  'a new board on %s that was reported as failed is not %s later, wherever answers cease',
  async (provider, where) => {
    const { mine, other } = await startTwo(provider);
    // The names that must be listed: the board that is there from the start, and each later one
    // whose making was reported as a success.
    const names = ['Garden'];
    let thrownAway = 0;
    for (let step = 0, isWhole = false; !isWhole; step += 1) {
      const boardName = `Pier ${step}`;
      // With no number in `left`, answers stay lost until `heal`, so the tablet can't tidy up
      // within the same call.
      const struck = fail({ kind: 'lost', left: undefined, spared: step });
      const isMade = await mine.api.createBoard({ boardName }).then(
        () => true,
        () => false,
      );
      if (isMade) names.push(boardName);
      isWhole = (struck.spared ?? 0) > 0;
      heal();
      // Only the trash row looks at the other tablet's list. In the other rows `seen` is `names`
      // itself, so the branch below is not taken.
      const seen = where === 'in the trash' ? await other.names() : names;
      if (seen.length > names.length) {
        // The surplus board is taken to be the last one listed. The other tablet deletes it, so
        // the failed board now has to vanish from the trash.
        const boardIds = (await other.list()).slice(-1).map(({ boardId }) => boardId);
        await other.api.deleteBoards({ boardIds, channelId: 'smart.ALL_BOARDS' });
        thrownAway += 1;
      }
      expect(await mine.names()).toEqual(names);
      // Tidying up may go on after `mine.names` has answered, hence the wait.
      await vi.waitFor(async () => {
        expect(await other.names()).toEqual(names);
        expect(await other.list('smart.DELETED_BOARDS')).toEqual([]);
      });
    }
    // Guards the test itself: the trash row would prove nothing if no failed board had ever shown
    // up on the other tablet.
    expect(thrownAway > 0).toBe(where === 'in the trash');
  },
);

/**
 * The list of boards reaches the drive, but so many answers get lost from then on. Whoever has read the
 * list just then goes on before a file is deleted.
 */
async function failToMake(tablet: Tablet, lostAnswers: number, reader?: OlderTablet) {
  const send = globalThis.fetch;
  // `lost` counts answers from the upload of the list on, and `isReading` is true while the reader
  // is at work.
  let [lost, isReading] = [0, false];
  const read = async (work?: Promise<unknown>) => {
    isReading = true;
    await work;
    isReading = false;
  };
  vi.stubGlobal('fetch', async (...given: Parameters<typeof fetch>) => {
    const [address, { method } = {}] = given;
    // The reader's requests come through this function too. They pass uncounted, or they would use
    // up the answers meant to be lost for the tablet.
    if (isReading) return send(...given);
    if (method === 'DELETE') await read(reader?.draw('Pier', 'old'));
    const reply = await send(...given);
    // Counting starts with the first PUT whose address contains `/v2/`, and later requests count
    // whatever they are. With `lostAnswers` at 9, nine answers are dropped after the request was
    // sent, and the tenth arrives.
    if (lost > 0 || (method === 'PUT' && String(address).includes('/v2/'))) lost += 1;
    if (lost === 1) await read(reader?.open());
    if (lost === 0 || lost > lostAnswers) return reply;
    throw new TypeError('The answer got lost.');
  });
  await expect(tablet.api.createBoard({ boardName: 'Pier' })).rejects.toThrow();
  // Answers arrive again from here on, so the caller can watch how the tablets deal with the board
  // that failed.
  vi.stubGlobal('fetch', send);
}

test('a new board that was reported as failed does not come back with its folder', async () => {
  const { files, mine, other } = await startTwo('google');
  const folder = files.named('', 'PlimBoards')?.id ?? '';
  await failToMake(mine, 100);
  files.trash(folder);
  await mine.names();
  const isBoard = ({ name }: { name: string }) => name.startsWith('board');
  // Files in the trash count as well. Only the one of `Garden` may be left before the folder is
  // restored, or the failed board would return with it.
  await vi.waitFor(() => expect(files.withTrash.filter(isBoard)).toHaveLength(1));
  files.restore(folder);
  await vi.waitFor(async () => expect(await other.names()).toEqual(['Garden']));
});

test('a new board that was reported as failed stays when an older tablet draws on it just then', async () => {
  const { accessToken, mine, other } = await startTwo('google');
  // The reader draws just before a deletion is sent, so its stroke must survive on both tablets.
  // Which board holds it is left open.
  await failToMake(mine, 9, new OlderTablet('google', accessToken));
  expect((await other.allStrokes()).join(' ')).toContain('old');
  expect((await mine.allStrokes()).join(' ')).toContain('old');
});

test('a new board has not failed that was listed before its answer got lost', async () => {
  const { mine } = await startTwo('dropbox');
  const send = globalThis.fetch;
  let uploads = 0;
  vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
    const reply = await send(...request);
    if (String(request[0]).endsWith('/files/upload')) uploads += 1;
    // The second one is that of the list.
    if (uploads !== 2) return reply;
    // The wrapper takes itself away first, so that reading the list isn't caught by it. The tablet
    // then sees the new board listed before it learns that the answer is lost.
    vi.stubGlobal('fetch', send);
    await mine.names();
    fail({ kind: 'full', left: undefined });
    throw new TypeError('The answer got lost.');
  });
  await mine.api.createBoard({ boardName: 'Pier' });
  expect(uploads).toBe(2);
  heal();
  expect(await mine.names()).toEqual(['Garden', 'Pier']);
});

test.each(['google', 'dropbox', 'onedrive', 'box'] as const)(
  'what was reported as failed on %s does not happen later, although another tablet goes on from there',
  async (provider) => {
    let [failures, step] = [0, 0];
    for (let isWhole = false; !isWhole; step += 1) {
      const { mine, other } = await startTwo(provider, ['Garden', 'Pier', 'Quay']);
      const boards = await mine.list();
      const idOf = (name: string) =>
        boards.find(({ boardName }) => boardName === name)?.boardId ?? '';
      const [quay, boardIds] = [idOf('Quay'), [idOf('Pier')]];
      const struck = fail({ kind: 'lost', left: undefined, spared: step });
      // The three changes run side by side and one fault may strike only some of them, so each
      // outcome is kept and judged by itself.
      const changes = await Promise.allSettled([
        mine.api.setBoardName({ boardId: idOf('Garden'), boardName: 'Yard' }),
        mine.api.deleteBoards({ boardIds, channelId: 'smart.ALL_BOARDS' }),
        mine.api.starBoards({ boardIds: [quay] }),
      ]);
      isWhole = (struck.spared ?? 0) > 0;
      heal();
      const [isRenamed, isDeleted, isStarred] = changes.map(({ status }) => status === 'fulfilled');
      if (!isRenamed) failures += 1;

      // The other tablet reads the list and saves a change on top. A failed change that `mine`
      // still carried along would show up after that.
      await other.names();
      await other.api.setBoardName({ boardId: quay, boardName: 'Harbour' });
      // If only the renaming failed, `Garden` and `Harbour` must be listed and `Pier` must not.
      const names = [
        isRenamed ? 'Yard' : 'Garden',
        'Harbour',
        ...(isDeleted ? [] : ['Pier']),
      ].sort();
      expect((await mine.names()).sort()).toEqual(names);
      await vi.waitFor(async () => expect((await other.names()).sort()).toEqual(names));
      const starred = (await other.list()).filter((board) => board.isStarred);
      expect(starred).toHaveLength(isStarred ? 1 : 0);
      for (const tablet of [mine, other]) tablet.api.close();
    }
    // At least one renaming must have failed, or the loop has shown nothing about failures.
    expect(failures).toBeGreaterThan(0);
  },
);

test.each(['onedrive', 'box'] as const)(
  'what goes on as a board of its own on %s has all that is drawn on it, wherever answers cease',
  { timeout: 90_000 },
  async (provider) => {
    for (let step = 0, isWhole = false; !isWhole; step += 1) {
      const { mine, other } = await startTwo(provider);
      await other.names();
      await other.open('Garden');
      // The other tablet has opened the board before this stroke, so its own upload meets a file
      // that has changed since.
      await mine.draw('Garden', 'mine');
      await mine.uploaded();
      // The board may go on under another id, which the event tells. The last stroke has to go to
      // whichever id holds by then.
      let [{ boardId } = { boardId: '' }] = await other.list();
      other.events.addListener('drive_board_parted', (parted) => {
        boardId = parted.board.boardId;
      });
      await other.draw('Garden', 'theirs');
      const struck = fail({ kind: 'lost', left: undefined, spared: step });
      await other.uploaded();
      isWhole = (struck.spared ?? 0) > 0;
      other.drawOn(boardId, 'more');
      heal();
      await vi.waitFor(
        async () => {
          await other.names();
          // The clock of the test is moved by hand, so that work waiting for a timer gets its turn
          // between two looks.
          await vi.advanceTimersByTimeAsync(1000);
          const strokes = (await mine.allStrokes()).join(' ').split(' ');
          // The strokes may be spread over several boards and may repeat; none of the three may be
          // missing.
          expect(strokes).toEqual(expect.arrayContaining(['mine', 'theirs', 'more']));
        },
        { timeout: 5000 },
      );
      for (const tablet of [mine, other]) tablet.api.close();
    }
  },
);
