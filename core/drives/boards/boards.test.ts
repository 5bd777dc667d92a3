/*
 * Lets two tablets work on the files of one pretended drive and compares what they show
 * afterwards. A typical course is to draw on one tablet, wait for the outcome of uploaded(), and
 * then read names or strokes on the other. Failures set with fail() last for as many requests as
 * it is told, or until heal(), so what should succeed afterwards has to come after that call.
 * Timers stand still unless a test moves them on, and the turns of setImmediate in between let
 * other pending work proceed.
 */
import { expect, test, vi } from 'vitest';
import { ROOT } from '../../../service/records/drive-files';
import { providerApps } from '../../model/drives/providers';
import { prepareTablets } from './testing';
import { OlderTablet } from './testing/older-tablet';

const { startTwo, fail, heal } = prepareTablets();

/**
 * In milliseconds: 60 * 60 * 1000.
 */
const HOUR = 3_600_000;

test.each(Object.values(providerApps))(
  'a board on %s is drawn on by one tablet, then by another',
  async (provider) => {
    const { files, mine, other } = await startTwo(provider);
    await mine.draw('Garden', 'tree');
    expect(await mine.open('Garden')).toBe('tree');
    expect(await mine.uploaded()).toBe('done');

    expect(await other.names()).toEqual(['Garden']);
    expect(await other.open('Garden')).toBe('tree');
    await other.draw('Garden', 'pond');
    expect(await other.uploaded()).toBe('done');
    expect(await mine.open('Garden')).toBe('tree pond');

    // Capital letters sort before small ones, so the folder comes first. A single board file shows
    // that the second tablet replaced the first one's file instead of adding its own, and that the
    // save of the list left no second copy behind.
    const names = files.items.map(({ name }) => name).sort();
    expect(names).toEqual(['PlimBoards', expect.stringMatching(/^board/), 'dic']);
  },
);

type Tablet = Awaited<ReturnType<typeof startTwo>>['mine'];
type Files = Awaited<ReturnType<typeof startTwo>>['files'];

/** As the home does, which nobody may open anew. */
const listWhenTold = (tablet: Tablet) =>
  new Promise((resolve) => {
    // The listener has to be there before the step that causes the event, or the promise never
    // settles. It takes over the result of names(), so a reading that fails rejects it too.
    tablet.events.addListener('drive_board_listed', () => resolve(tablet.names()));
  });

test('what is drawn on an older version becomes a board of its own, which is told once', async () => {
  const { mine, other } = await startTwo('google');
  await other.names();
  // From here on this tablet holds the version without "mine", and its next stroke rests on that.
  await other.open('Garden');
  await mine.draw('Garden', 'mine');
  expect(await mine.uploaded()).toBe('done');
  const parted = vi.fn();
  other.events.addListener('drive_board_parted', parted);
  const listed = listWhenTold(other);
  await other.draw('Garden', 'theirs');
  expect(await other.uploaded()).toBe('done');
  // The outer array has to match in length too, so a second event would fail here.
  expect(parted.mock.calls).toMatchObject([[{ board: { boardName: 'Garden (2)' } }]]);
  expect(await listed).toEqual(['Garden', 'Garden (2)']);

  // The name stays with what was on the drive first; the strokes that came late are the ones that
  // move to the copy.
  expect(await other.open('Garden')).toBe('mine');
  expect(await other.allStrokes()).toEqual(['mine', 'theirs']);
  expect(await mine.allStrokes()).toEqual(['mine', 'theirs']);
});

test('what is changed while a newer file takes the place of a board stays there, and goes up', async () => {
  const { mine, other } = await startTwo('google');
  await other.names();
  await other.open('Garden');
  const [{ boardId } = { boardId: '' }] = await other.list();
  // Puts a newer file on the drive and opens it on the other tablet, with a change made there
  // after the file has been fetched but before it takes the place of the board.
  const openNewer = async (stroke: string, meanwhile: () => unknown) => {
    await mine.open('Garden');
    await mine.draw('Garden', stroke);
    await mine.uploaded();
    const { offlineModule } = other.api;
    // Read from the api at each call, as the restart further down brings a fresh module. A wrapper
    // around the earlier wrapper would note "file" twice for one opening.
    const replace = offlineModule.createBoardFromPlimFile;
    offlineModule.createBoardFromPlimFile = async (file) => {
      meanwhile();
      // Gives the change a turn to be noticed before the file is put in place.
      await new Promise((resolve) => setImmediate(resolve));
      return replace(file).finally(() => events.push('file'));
    };
    return other.open('Garden');
  };
  const events: string[] = [];
  expect(await openNewer('first', () => other.drawOn(boardId, 'theirs'))).toBe('first theirs');
  // The stroke must not live in memory alone: after the restart it is still known to be unsent.
  other.restart();
  await other.names();
  expect(await other.uploaded()).toBe('done');

  other.api.offlineModule.deletePages = async () => events.push('pages');
  // Not awaited, since the deletion is expected to wait for the very file that is held up here.
  const deletePages = () => void other.api.deletePages({ boardId, pageIds: ['p'] });
  expect(await openNewer('second', deletePages)).toBe('first theirs second');
  expect(await other.uploaded()).toBe('done');
  // The last two show the order: the pages are deleted after the second file is in place, so the
  // file cannot bring them back.
  expect(events).toEqual(['file', 'file', 'pages']);
  expect(await mine.allStrokes()).toEqual(['first theirs second']);
});

/** One tablet has a board open whose file the other one has replaced meanwhile. */
async function startBehind() {
  const { mine, other } = await startTwo('google');
  await other.names();
  await other.open('Garden');
  // The default serves the type checker; with an empty list the id would be an empty text, and the
  // test would fail at a later step.
  const [{ boardId } = { boardId: '' }] = await other.list();
  await mine.draw('Garden', 'mine');
  await mine.uploaded();
  // The other tablet has not been told of "mine", so whatever it draws now rests on an outdated
  // version.
  return { mine, other, boardId };
}

test.each(['packed', 'copied'])(
  'a newer file that comes while a board is being %s is not replaced, and parts the board once',
  async (moment) => {
    const { mine, other } = await startBehind();

    let opening: Promise<unknown> | undefined;
    // Lets the work finish, starts an opening at that moment and holds the result back, so that
    // the opening can overtake the upload in between.
    const openAfter = async <Result>(work: Promise<Result>) => {
      const result = await work;
      // Work that is done again later must not start a second opening.
      opening ??= other.open('Garden');
      // The opening may have to wait for this.
      const end = performance.now() + 200;
      while (performance.now() < end) await new Promise((resolve) => setImmediate(resolve));
      return result;
    };
    const { offlineModule } = other.api;
    const { saveBoardAsPlimFile, cloneBoards } = offlineModule;
    // BoardFile.pack() reads its count of pulled files before it asks for this. If an opening
    // raises the count from 0 to 1 meanwhile, replace() sees the difference and answers false
    // without writing.
    if (moment === 'packed') {
      offlineModule.saveBoardAsPlimFile = (board) => openAfter(saveBoardAsPlimFile(board));
    } else offlineModule.cloneBoards = (boards) => openAfter(cloneBoards(boards));
    await other.draw('Garden', 'theirs');
    expect(await other.uploaded()).toBe('done');
    await opening;
    for (const tablet of [mine, other]) {
      // The copy goes up on its own after the board itself is settled, so both tablets are asked
      // repeatedly. vi.waitFor also moves the faked timers on between its tries.
      await vi.waitFor(async () => expect(await tablet.allStrokes()).toEqual(['mine', 'theirs']));
    }
  },
);

// The late stroke belongs to exactly one board. Before the strokes are copied it goes along with
// "theirs"; once the copy is made it stays on the board that now shows "mine".
test.each([
  ['fetched', ['mine', 'theirs more']],
  ['put in its place', ['mine more', 'theirs']],
])('who draws on while a newer file is %s has no stroke twice', async (moment, strokes) => {
  const { mine, other, boardId } = await startBehind();

  await other.draw('Garden', 'theirs');
  const { offlineModule } = other.api;
  const { cloneBoards, listPages } = offlineModule;
  const drawMore = () => other.drawOn(boardId, 'more');
  if (moment === 'fetched') {
    // They are asked for before and after.
    const looks = vi.fn(listPages);
    offlineModule.listPages = (board) => {
      // The count is still 0 at the first look and 1 at the second, so the stroke falls between
      // the two and makes their answers differ.
      if (looks.mock.calls.length === 1) drawMore();
      return looks(board);
    };
  } else offlineModule.cloneBoards = (boards) => cloneBoards(boards).finally(drawMore);
  await other.open('Garden');
  expect(await other.uploaded()).toBe('done');
  for (const tablet of [mine, other]) {
    await vi.waitFor(async () => expect(await tablet.allStrokes()).toEqual(strokes));
  }
});

test('what is drawn while a newer file comes stays also when the board is about to go up', async () => {
  const { mine, other, boardId } = await startBehind();
  await other.draw('Garden', 'theirs');
  const { offlineModule } = other.api;
  const replace = offlineModule.createBoardFromPlimFile;
  offlineModule.createBoardFromPlimFile = async (file) => {
    // Put back at once, so that a further file is not held up in the same way.
    offlineModule.createBoardFromPlimFile = replace;
    other.drawOn(boardId, 'more');
    // Eleven seconds pass with the file fetched but not yet in place, which lets an upload that
    // falls due in that time run into the replacement.
    for (let second = 0; second < 11; second += 1) {
      await vi.advanceTimersByTimeAsync(1000);
      await new Promise((resolve) => setImmediate(resolve));
    }
    return replace(file);
  };
  await other.open('Garden');
  // The late stroke ends up on the newer file and not in the copy, although an upload was due in
  // between.
  await vi.waitFor(async () => expect(await mine.allStrokes()).toEqual(['mine more', 'theirs']));
});

test('a newer file for which there is no room at first parts a board only once', async () => {
  const { mine, other, boardId } = await startBehind();
  await other.draw('Garden', 'theirs');
  const create = vi.spyOn(other.api.offlineModule, 'createBoardFromPlimFile');
  // Only the first call fails; after that the spy passes calls on to the real method.
  create.mockRejectedValueOnce(new Error('There is no room.'));
  // The first opening has to resolve although the file could not be put in place, as a rejection
  // would end the test here.
  await other.openById(boardId);
  await other.openById(boardId);
  // The second opening tries the file again, but must not make a second copy of "theirs", which
  // the strokes below confirm.
  expect(create).toHaveBeenCalledTimes(2);
  expect(await other.uploaded()).toBe('done');
  await vi.waitFor(async () => expect(await mine.allStrokes()).toEqual(['mine', 'theirs']));
});

test('whoever opens a board while another tablet saves it can undo nothing', async () => {
  const { mine, other } = await startTwo('google');
  const drawn: string[] = [];
  // Strokes may be spread over several boards, so they are joined and split again: "m0 o0" and
  // "m1" give m0, o0 and m1, whichever board holds them.
  const strokesOn = async (tablet: typeof mine) => (await tablet.allStrokes()).join(' ').split(' ');
  // Breaks the save off after 0 requests, then after 1, and so on, until one gets through whole.
  // This visits each point at which a save can be interrupted without knowing how many requests it
  // takes.
  for (let step = 0, isWhole = false; !isWhole; step += 1) {
    await mine.draw('Garden', `m${step}`);
    const struck = fail({ kind: 'cut', left: undefined, spared: step });
    // The outcome is left open on purpose: done and failed are both acceptable, as long as no
    // stroke is lost.
    await mine.uploaded();
    // If the save needs five requests, step 5 uses up all that were spared, and step 6 is the
    // first to leave one over. That one went through undisturbed.
    isWhole = (struck.spared ?? 0) > 0;
    heal();
    // The other one goes on with whatever it finds, and only then the first one finishes.
    await other.names();
    await other.open('Garden');
    await other.draw('Garden', `o${step}`);
    await other.uploaded();
    // The restart gives the tablet that was cut off its chance to finish, and shows that neither
    // relies on what was in memory.
    for (const tablet of [mine, other]) {
      tablet.restart();
      await tablet.names();
      await tablet.open('Garden');
    }
    // Until the first one has finished, the strokes of the other wait on their tablet.
    drawn.push(`m${step}`, `o${step}`);
    const strokes = [...(await strokesOn(mine)), ...(await strokesOn(other))];
    // Strokes may appear twice across the two tablets, so only their presence is checked.
    expect(strokes).toEqual(expect.arrayContaining(drawn));
  }
  // After the last round, which was not cut off, the first tablet alone has to know all strokes.
  expect(await strokesOn(mine)).toEqual(expect.arrayContaining(drawn));
});

test.each(['google', 'dropbox'] as const)(
  'others go on with a board on %s whose tablet broke off a save and never came back',
  { timeout: 90_000 },
  async (provider) => {
    for (let step = 0, isWhole = false; !isWhole; step += 1) {
      const { files, mine, other } = await startTwo(provider);
      await mine.draw('Garden', 'mine');
      const struck = fail({ kind: 'cut', left: undefined, spared: step });
      const outcome = await mine.uploaded();
      isWhole = (struck.spared ?? 0) > 0;
      heal();
      // From here on this tablet is asked for nothing more, so the other one has to manage without
      // its help.
      mine.restart();

      await other.names();
      const found = (await other.open('Garden')) ?? '';
      // A save that reported success must be visible. A failed one may have come far enough for
      // the stroke to be there, or may have left the board empty.
      expect(outcome === 'done' ? ['mine'] : ['mine', '']).toContain(found);
      await other.draw('Garden', 'theirs');
      await other.uploaded();
      // Makes all files two hours older, so that nothing left by the broken save can pass for one
      // that is still under way.
      for (const item of files.items)
        files.change(item, { modifiedAt: item.modifiedAt - 2 * HOUR });
      await other.names();
      // Where nothing was found the text starts with a blank, which trim() removes: "" gives
      // "theirs", "mine" gives "mine theirs".
      expect(await other.open('Garden')).toBe(`${found} theirs`.trim());
      await other.draw('Garden', 'more');
      expect(await other.uploaded()).toBe('done');
      // One board with all strokes: going on after the broken save must not have parted it.
      expect(await other.allStrokes()).toEqual([`${found} theirs more`.trim()]);
    }
  },
);

test('what is drawn while a board goes up is saved next', async () => {
  const { mine, other } = await startTwo('google');
  await mine.draw('Garden', 'first');
  const uploading = mine.uploaded();
  // The second stroke has to come after the upload has begun, or it would simply be part of the
  // first.
  await mine.nextState('pending');
  await mine.draw('Garden', 'second');
  expect(await uploading).toBe('done');
  // The first outcome covers the first stroke only; the second needs an upload of its own.
  expect(await mine.uploaded()).toBe('done');
  await other.names();
  expect(await other.open('Garden')).toBe('first second');
});

test('a change that was drawn before news came from another tablet still goes up', async () => {
  const { mine, other } = await startTwo('google');
  await mine.draw('Garden', 'tree');
  await other.api.listFolders();
  await other.api.createFolder({ folderName: 'Drafts' });
  // Reads the list with the new folder while the stroke is still unsent. The changed list must not
  // make the tablet take the board for saved.
  await mine.names();
  expect(await mine.uploaded()).toBe('done');
  await other.names();
  expect(await other.open('Garden')).toBe('tree');
});

test('boards that are saved together all arrive', async () => {
  const { mine, other } = await startTwo('google', ['Garden', 'Pier']);
  await mine.draw('Garden', 'tree');
  await mine.draw('Pier', 'boat');
  await mine.uploaded();
  // Two boards were drawn on, so a further "done" is awaited after the first outcome.
  await mine.nextState('done');
  await other.names();
  expect([await other.open('Garden'), await other.open('Pier')]).toEqual(['tree', 'boat']);
});

test('a change is made on the list that another tablet has written meanwhile', async () => {
  const { mine, other } = await startTwo('dropbox');
  const folders = async () => {
    const listed = (await mine.api.listFolders()).folders.filter(({ visible }) => visible);
    return listed.map(({ name }) => name);
  };
  // This tablet now knows a list without "Drafts", and its own change below starts from that.
  await other.api.listFolders();
  await mine.api.createFolder({ folderName: 'Drafts' });
  await other.api.createFolder({ folderName: 'Late' });
  expect(await folders()).toEqual(['Default Folder', 'Drafts', 'Late']);
});

test('a change that could not be saved is not in the list either', async () => {
  const { mine } = await startTwo('onedrive');
  const { boards } = await mine.api.listBoards({ channelId: 'smart.ALL_BOARDS' });
  const [{ boardId } = { boardId: '' }] = boards;
  // One request passes and all later ones find the drive full, so the change fails while it is
  // being saved and not before.
  fail({ kind: 'full', left: undefined, spared: 1 });
  await expect(mine.api.setBoardName({ boardId, boardName: 'Park' })).rejects.toThrow('dic update');
  heal();
  expect(await mine.names()).toEqual(['Garden']);
  fail({ kind: 'cut', left: undefined });
  // The name is the same as before, so there is nothing to save, and the call succeeds even with
  // the connection cut.
  await mine.api.setBoardName({ boardId, boardName: 'Garden' });
  heal();
  await expect(mine.api.setBoardName({ boardId: 'x', boardName: 'Park' })).rejects.toThrow('find');

  // Who asks twice hears twice of it.
  fail({ kind: 'full', left: undefined, spared: 1 });
  const rename = () => mine.api.setBoardName({ boardId, boardName: 'Park' });
  // Both callers have to hear of the failure. Promise.all would stop at the first rejection and
  // hide what became of the second.
  const outcomes = await Promise.allSettled([rename(), rename()]);
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
});

test.each(Object.values(providerApps))('a save waits for %s while it is busy', async (provider) => {
  const { mine } = await startTwo(provider);
  const [{ boardId } = { boardId: '' }] = await mine.list();
  // The list is looked for in one or two requests.
  fail({ kind: 'busy', left: 3, spared: provider === 'google' ? 2 : 1 });
  await mine.api.setBoardName({ boardId, boardName: 'Park' });
  expect(await mine.names()).toEqual(['Park']);
});

test('copies lie in the folder that was asked for', async () => {
  const { mine, other } = await startTwo('google');
  const { channelId: folderId } = await mine.api.createFolder({ folderName: 'Drafts' });
  await mine.draw('Garden', 'tree');
  const { boards } = await mine.api.listBoards({ channelId: 'smart.ALL_BOARDS' });
  const boardIds = boards.map(({ boardId }) => boardId);
  await mine.api.cloneBoards({ boardIds, folderId });

  // The list of a folder waits for the first reading like any other.
  const [listed] = await Promise.all([
    other.api.listFolderBoards({ folderId }),
    other.api.listFolders(),
  ]);
  // The length has to match as well: only the copy lies in the folder, while the board it was made
  // from stays where it was.
  expect(listed.boards).toMatchObject([{ boardName: 'Garden', folderId }]);
});

test('a folder that is deleted takes only what its tablet has seen in it', async () => {
  const { mine, other } = await startTwo('google', ['Garden', 'Pier']);
  const [garden, pier] = (await mine.list()).map(({ boardId }) => boardId);
  const { channelId: folderId } = await mine.api.createFolder({ folderName: 'Drafts' });
  await mine.api.addBoardsToFolder({ folderId, boardIds: [garden ?? ''] });
  // At this moment the folder holds only the first board, and this is all the other tablet knows
  // when it deletes the folder.
  await other.names();
  await mine.api.addBoardsToFolder({ folderId, boardIds: [pier ?? ''] });
  await other.api.hardDeleteFolders({ folderIds: [folderId] });
  // The second board was moved in unseen, so it outlives the folder and is still listed.
  for (const tablet of [mine, other]) expect(await tablet.names()).toEqual(['Pier']);
  // A folder that is gone gives an empty list rather than an error.
  expect((await mine.api.listFolderBoards({ folderId })).boards).toEqual([]);
});

test('the trash gives boards back, and takes their files when it is emptied', async () => {
  const { files, mine } = await startTwo('box', ['Garden', 'Pier']);
  const { boards } = await mine.api.listBoards({ channelId: 'smart.ALL_BOARDS' });
  const boardIds = boards.map(({ boardId }) => boardId);
  await mine.api.deleteBoards({ boardIds, channelId: 'smart.ALL_BOARDS' });
  expect(await mine.names()).toEqual([]);
  await mine.api.undeleteBoards({ boardIds: boardIds.slice(0, 1) });
  expect(await mine.names()).toEqual(['Garden']);
  const trash = 'smart.DELETED_BOARDS';
  // The same call deletes for good when the channel is the trash; with any other channel used here
  // it only moves boards there.
  await mine.api.deleteBoards({ boardIds: boardIds.slice(1), channelId: trash });
  expect((await mine.api.listBoards({ channelId: trash })).boards).toEqual([]);
  expect(files.items.filter(({ name }) => name.startsWith('board'))).toHaveLength(1);

  // The list is saved with three requests, and then the answer about the board's file gets lost.
  await mine.api.deleteBoards({ boardIds: boardIds.slice(0, 1), channelId: 'smart.ALL_BOARDS' });
  fail({ kind: 'lost', left: 1, spared: 3 });
  await mine.api.deleteBoards({ boardIds: boardIds.slice(0, 1), channelId: trash });
  // The drive did delete the file although its answer got lost, so the call has to succeed and
  // leave just the folder and the list.
  expect(files.items.map(({ name }) => name)).toEqual(['PlimBoards', 'dic']);
});

test('what another tablet has restored outlives the emptying of the trash', async () => {
  const { mine, other } = await startTwo('google', ['Garden', 'Pier']);
  const boardIds = (await mine.list()).map(({ boardId }) => boardId);
  await mine.draw('Garden', 'tree');
  await mine.uploaded();
  await mine.api.deleteBoards({ boardIds, channelId: 'smart.ALL_BOARDS' });
  await other.names();
  // The first tablet does not hear of this before it empties the trash with both ids.
  await other.api.undeleteBoards({ boardIds: boardIds.slice(0, 1) });
  await mine.api.deleteBoards({ boardIds, channelId: 'smart.DELETED_BOARDS' });
  for (const tablet of [mine, other]) {
    // Of the two ids only the one still in the trash is deleted, and the restored board keeps its
    // stroke.
    expect(await tablet.names()).toEqual(['Garden']);
    expect(await tablet.open('Garden')).toBe('tree');
  }
});

test.each(['at once', 'after a restart'])(
  'who draws on a board that another tablet has thrown away gets it back %s',
  async (when) => {
    const { mine, other } = await startTwo('google', ['Garden', 'Pier']);
    const boards = await other.list();
    const boardIds = boards.map(({ boardId }) => boardId);
    await other.open('Garden');
    const pier = boards.find(({ boardName }) => boardName === 'Pier')?.boardId ?? '';
    await mine.openById(pier);
    // Drawn before the board is thrown away, in contrast to "sail" below. Neither brings the board
    // back, as they come from the tablet that threw it away itself.
    mine.drawOn(pier, 'ship');
    await mine.api.deleteBoards({ boardIds, channelId: 'smart.ALL_BOARDS' });
    // The canvas tells late of what was drawn before.
    await vi.advanceTimersByTimeAsync(100);
    mine.drawOn(pier, 'sail');
    expect(await mine.uploaded()).toBe('done');
    const listed = listWhenTold(other);
    // This tablet still has the board open and has not heard of its deletion, so the stroke counts
    // as a wish to keep it.
    await other.draw('Garden', 'tree');
    if (when !== 'at once') {
      // Lets the stroke be noted on the device before the restart; otherwise there would be
      // nothing to bring the board back with.
      await new Promise((resolve) => setImmediate(resolve));
      other.restart();
      await other.names();
    }
    expect(await other.uploaded()).toBe('done');
    expect(await listed).toEqual(['Garden']);
    for (const tablet of [mine, other]) expect(await tablet.names()).toEqual(['Garden']);

    // Both ids are passed again, but the first board is no longer in the trash and must stay.
    await mine.api.deleteBoards({ boardIds, channelId: 'smart.DELETED_BOARDS' });
    expect(await mine.allStrokes()).toEqual(['tree']);
  },
);

test('what is drawn on a board that is gone for good goes on as one board', async () => {
  const { mine, other } = await startTwo('google');
  await other.names();
  await other.open('Garden');
  const boardIds = (await mine.list()).map(({ boardId }) => boardId);
  // The first round moves the board to the trash, the second removes it from there for good.
  for (const channelId of ['smart.ALL_BOARDS', 'smart.DELETED_BOARDS']) {
    await mine.api.deleteBoards({ boardIds, channelId });
  }
  await other.names();
  // The list no longer has a name to draw by, so the device's board is addressed by its id.
  other.drawOn(boardIds[0] ?? '', 'tree');
  expect(await other.uploaded()).toBe('done');
  // A minute of further tries would show up as further boards if each of them made a new one.
  for (let second = 0; second < 60; second += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    await new Promise((resolve) => setImmediate(resolve));
  }
  expect(await mine.allStrokes()).toEqual(['tree']);
});

test('what belongs to another account of the drive waits for that, and is not tried all the time', async () => {
  const { mine, accessToken } = await startTwo('box');
  const [{ boardId } = { boardId: '' }] = await mine.list();
  // The access comes from a second drive without boards, which stands for another account of the
  // same provider.
  mine.connectAnew((await startTwo('box', [])).accessToken);
  expect(await mine.names()).toEqual([]);
  const states: string[] = [];
  mine.events.addListener('board_sync_state', (state) => states.push(state));
  mine.drawOn(boardId, 'tree');
  for (let second = 0; second < 60; second += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    await new Promise((resolve) => setImmediate(resolve));
  }
  // A whole minute brings a single try, after which the board is left waiting as "dirty".
  expect(states).toEqual(['dirty', 'pending', 'dirty']);
  mine.connectAnew(accessToken);
  await mine.names();
  // With the first account back, the stroke that waited goes up without being drawn again.
  expect(await mine.uploaded()).toBe('done');
});

test('what older software writes over goes on as a board of its own, however often it was saved', async () => {
  const { mine, accessToken } = await startTwo('google');
  const older = new OlderTablet('google', accessToken);
  for (let stroke = 1; stroke <= 12; stroke += 1) {
    // The older tablet opens the board after eleven saves, so its copy has strokes 1 to 11 and
    // lacks the twelfth.
    if (stroke === 12) await older.open();
    await mine.draw('Garden', `${stroke}`);
    await mine.uploaded();
  }
  await older.draw('Garden', 'old');
  // The file now holds content this tablet does not know, which opening the board brings to light.
  await mine.open('Garden');
  await vi.waitFor(async () =>
    expect(await mine.allStrokes()).toEqual([
      '1 2 3 4 5 6 7 8 9 10 11 12',
      '1 2 3 4 5 6 7 8 9 10 11 old',
    ]),
  );
});

test('a source that was replaced no longer listens', async () => {
  const { mine } = await startTwo('google');
  mine.restart();
  await mine.names();
  const states: string[] = [];
  mine.events.addListener('board_sync_state', (state) => states.push(state));
  // Asked for before the stroke, so that the state cannot slip by unheard.
  const isTold = mine.nextState('dirty');
  await mine.draw('Garden', 'tree');
  await isTold;
  // If the replaced source still listened, "dirty" would be told twice.
  expect(states).toEqual(['dirty']);
});

test('a source that was replaced leaves what is drawn since to the one in its place', async () => {
  const { mine } = await startTwo('google');
  await mine.draw('Garden', 'first');
  const uploading = mine.uploaded();
  await mine.nextState('pending');
  await mine.draw('Garden', 'second');
  // Puts a new source in place while the old one is in the middle of the upload and the second
  // stroke is unsent.
  mine.connectAnew();
  await mine.names();
  await vi.advanceTimersByTimeAsync(3000);
  // The old source finishes what it had begun; the later stroke is left to the new one, whose
  // outcome is awaited next.
  expect(await uploading).toBe('done');
  expect(await mine.uploaded()).toBe('done');
  await mine.draw('Garden', 'third');
  // 300 steps of 100 ms make 30 seconds, long enough for a leftover timer of the old source to do
  // harm.
  for (let step = 0; step < 300; step += 1) {
    await vi.advanceTimersByTimeAsync(100);
    await new Promise((resolve) => setImmediate(resolve));
  }
  // A single board shows that the two sources did not take each other for strangers.
  expect(await mine.allStrokes()).toEqual(['first second third']);
});

test('the list is found behind any number of files, and among twins', async () => {
  const { files, mine, other } = await startTwo('google');
  const folder = files.named(ROOT, 'PlimBoards');
  const parentId = folder?.id ?? '';
  // The time of 1 makes these twins older than the real list, which is the one that has to win.
  const old = { bytes: Buffer.from('{}'), type: 'application/json', modifiedAt: 1 };
  files.add({ name: 'PlimBoards', parentId: ROOT, bytes: undefined });
  files.add({ name: 'dic', parentId, ...old });
  files.add({ name: 'dic_bak', parentId, ...old });
  for (let i = 0; i < 2100; i += 1) {
    files.add({ name: `b${i}`, parentId, bytes: Buffer.of(), type: 'application/octet-stream' });
  }
  // Nothing may look freshly written, or a twin could pass for a save that is still under way.
  for (const item of files.items) files.change(item, { modifiedAt: item.modifiedAt - 2 * HOUR });
  await mine.api.createFolder({ folderName: 'Drafts' });
  expect(await other.names()).toEqual(['Garden']);
  // The prefix also catches "dic_bak", so by now both twins have been cleared away.
  expect(files.in(parentId).filter(({ name }) => name.startsWith('dic'))).toHaveLength(1);
});

test('a list whose save was interrupted is brought back, never made anew on a guess', async () => {
  const { files, other } = await startTwo('google');
  const index = files.items.find(({ name }) => name === 'dic');
  // This is how an interrupted save leaves things: the list exists under its second name only.
  if (index) files.change(index, { name: 'dic_bak' });
  // The reading fails after 0 to 4 requests, and has to report that rather than start an empty
  // list.
  for (let spared = 0; spared < 5; spared += 1) {
    fail({ kind: 'error', left: undefined, spared });
    await expect(other.names()).rejects.toThrow('pull failed');
    heal();
    expect(files.items.filter(({ name }) => name === 'dic' && name !== index?.name)).toEqual([]);
  }
  expect(await other.names()).toEqual(['Garden']);
});

test('a list that could not be read is read as soon as somebody asks for its boards again', async () => {
  const { mine } = await startTwo('onedrive', ['Garden']);
  mine.restart();
  fail({ kind: 'cut', left: undefined });
  await expect(mine.names()).rejects.toThrow('pull failed');
  // Asking again while the connection is cut has to fail as well, instead of showing an empty
  // list.
  await expect(mine.list()).rejects.toThrow('pull failed');
  heal();
  expect(await mine.list()).toMatchObject([{ boardName: 'Garden' }]);
});

test('a board is opened in its newest state while something else is being saved', async () => {
  const { mine, other } = await startTwo('google');
  await other.names();
  await other.open('Garden');
  await mine.draw('Garden', 'tree');
  await mine.uploaded();
  const opening = other.open('Garden');
  // Its outcome does not matter here. Without the catch, a rejection that nobody awaits yet would
  // fail the whole run.
  const saving = other.api.createFolder({ folderName: 'Drafts' }).catch(() => {});
  expect(await opening).toBe('tree');
  await saving;
  await mine.draw('Garden', 'pond');
  await mine.uploaded();
  // This time the save starts first and the opening comes second, the reverse of the order above.
  const savingMore = other.api.createFolder({ folderName: 'Drafts' }).catch(() => {});
  expect(await other.open('Garden')).toBe('tree pond');
  await savingMore;
});

test('a new board that finds no room leaves nothing behind', async () => {
  const { files, mine } = await startTwo('box');
  const before = files.items.length;
  // The board's file still fits in, the longer list does not.
  const used = files.items.reduce((sum, { bytes }) => sum + (bytes?.length ?? 0), 0);
  files.capacity = used + 10;
  // The error is taken as a value. Had the call succeeded, the result would be a board, and the
  // next check would fail.
  const failure = await mine.api.createBoard({ boardName: 'Pier' }).catch((error) => error);
  expect(mine.isDriveFull(failure)).toBe(true);
  expect(await mine.names()).toEqual(['Garden']);
  // The file that was already written has been removed again.
  expect(files.items).toHaveLength(before);
});

test.each([
  ['as soon as the network returns', 'cut', 10],
  ['by itself, as it may have been the drive that was away', 'cut', 120],
  ['also when the drive is still away after a restart', 'cut', 120],
  ['by itself when a drive that was full has room again', 'full', 350],
] as const)('what could not be saved goes up %s', async (when, kind, seconds) => {
  const { mine, other } = await startTwo('onedrive');
  fail({ kind, left: undefined });
  await mine.draw('Garden', 'tree');
  expect(await mine.uploaded()).toBe('failed');
  if (when.includes('restart')) {
    mine.restart();
    // The tablet starts without having read the list, so the unsent stroke has to be found again
    // from the device.
    await expect(mine.names()).rejects.toThrow('pull failed');
  }
  heal();
  if (when.includes('network')) mine.events.emit('network_returned');
  // Has to listen before the time moves on, as the state may be told during the loop.
  const isSaved = mine.nextState('done');
  // Goes in steps of a second with a turn after each, since a new try sets its next timer only
  // after its requests have been answered.
  for (let second = 0; second < seconds; second += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    await new Promise((resolve) => setImmediate(resolve));
  }
  await isSaved;
  expect(await other.allStrokes()).toEqual(['tree']);
});

test('pictures stay on the device, and addresses go into the list', async () => {
  const { files, mine } = await startTwo('google');
  const list = () => String(files.items.find(({ name }) => name === 'dic')?.bytes);
  const [board] = await mine.list();
  const boardId = board?.boardId ?? '';
  const mergeBoard = {
    thumbnailUrlV2: 'data:image/png;base64,AAAA',
    previewUrlV2: 'https://p.example',
  };
  await mine.api.updateBoardById({ boardId, mergeBoard });
  expect(list()).not.toContain('data:');
  expect(list()).toContain('https://p.example');
  // Set on the device alone; toBoard() prefers the picture of the copy to that of the list.
  await mine.api.offlineModule.updateBoard(boardId, { thumbnailUrlV2: 'data:,drawn' });
  expect(await mine.list()).toMatchObject([{ thumbnailUrlV2: 'data:,drawn' }]);
});

test('a drive that heeds no conditions loses no change either', async () => {
  const { files, mine, other } = await startTwo('onedrive');
  // The drive now accepts a write even if the file has changed meanwhile, so one of the two lists
  // below may replace the other unnoticed.
  files.ignoresConditions = true;
  await other.names();
  const folders = ['Mine', 'Theirs'];
  await Promise.all(
    [mine, other].map((tablet, place) =>
      tablet.api.createFolder({ folderName: folders[place] ?? '' }),
    ),
  );
  // The lost change is found and made again only later, so time has to pass before both folders
  // are there.
  await vi.advanceTimersByTimeAsync(10_000);
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000);
    const names = (await mine.api.listFolders()).folders.map(({ name }) => name);
    expect(names).toEqual(expect.arrayContaining(folders));
  });
});

test('a board of a certain size is one, and changes of its pages go up', async () => {
  const { mine } = await startTwo('dropbox');
  const a4 = { restrictedType: 'fixed' as const, restrictedWidth: 2480, restrictedHeight: 3508 };
  const made = await mine.api.createBoard({ restrictedType: 'fixed', fixedType: 'a4' });
  expect(made).toMatchObject(a4);
  // The list does not carry the size; toBoard() takes it from the device's copy.
  expect((await mine.list()).at(-1)).toMatchObject(a4);
  // No stroke is drawn here: removing pages alone has to count as a change.
  await mine.api.deletePages({ boardId: made.boardId, pageIds: ['p'] });
  expect(await mine.uploaded()).toBe('done');
});

test('a name in the list that is no text is none', async () => {
  const { files, other } = await startTwo('google', ['Garden', 'Pier']);
  const index = files.items.find(({ name }) => name === 'dic');
  // An object and a number take the place of two names. Both have to be read as empty texts,
  // without harm to the other entries.
  const text = String(index?.bytes).replace('"Garden"', '{"a":1}').replace('"Default Folder"', '7');
  if (index) files.change(index, { bytes: Buffer.from(text) });
  expect(await other.names()).toEqual(['', 'Pier']);
  expect((await other.api.listFolders()).folders.map(({ name }) => name)).toContain('');
});

test('where the list is gone, whoever knows it writes it again, or else lists the files', async () => {
  const { files, mine, other } = await startTwo('onedrive', ['Garden', 'Pier']);
  await mine.draw('Garden', 'tree');
  await mine.uploaded();
  const loseList = () => {
    for (const { id, name } of files.items) if (name === 'dic') files.delete(id);
  };
  loseList();
  // This tablet still knows the list and writes it again with the names intact.
  expect(await mine.names()).toEqual(['Garden', 'Pier']);
  loseList();
  // A request that was repeated after its answer got lost has left an older file of the same board.
  const [twin] = files.items.filter(({ name }) => name.startsWith('board'));
  // Same name, older time and other content: counted as a board of its own it would make three,
  // and preferred to the newer file it would show "old".
  if (twin) files.add({ ...twin, id: 'twin', modifiedAt: 1, bytes: Buffer.from('["old"]') });
  expect(await other.names()).toHaveLength(2);
  expect(await other.allStrokes()).toEqual(['', 'tree']);
});

test('where the folder of boards is gone, new ones still find a place', async () => {
  const { files, mine, other } = await startTwo('google');
  await mine.names();
  for (const { id, name } of files.items) if (name === 'PlimBoards') files.delete(id);
  // BoardFile.create() can forget a folder that is missing and save once more, which makes this
  // work without a restart.
  await mine.api.createBoard({ boardName: 'Pier' });
  expect(await other.names()).toContain('Pier');
});

const folderIn = (files: Files) => files.named(ROOT, 'PlimBoards')?.id ?? '';

test('boards are there again when their folder comes back from the trash, and stay in one list', async () => {
  const { files, mine, other } = await startTwo('google', ['Garden', 'Pier']);
  await mine.draw('Garden', 'tree');
  await mine.uploaded();
  const folder = folderIn(files);
  files.trash(folder);
  mine.restart();
  expect(await mine.names()).toEqual([]);
  // With the old folder in the trash this board lands in a new one, with a list of its own.
  await mine.api.createBoard({ boardName: 'Quay' });

  // Now there are two folders, each with a list that lacks what the other has.
  files.restore(folder);
  mine.restart();
  const names = ['Garden', 'Pier', 'Quay'];
  for (const tablet of [mine, other]) {
    await vi.waitFor(async () => expect((await tablet.names()).sort()).toEqual(names));
    expect(await tablet.open('Garden')).toBe('tree');
  }
  await other.draw('Garden', 'pond');
  expect(await other.uploaded()).toBe('done');
  expect(await mine.open('Garden')).toBe('tree pond');
  // The two lists have become one, so later saves cannot drift apart again.
  expect(files.items.filter(({ name }) => name === 'dic')).toHaveLength(1);
});

test('tablets that go on in two folders find each other without a restart', async () => {
  const { files, mine, other } = await startTwo('google');
  await other.names();
  const folder = folderIn(files);
  files.trash(folder);
  await mine.api.createBoard({ boardName: 'Pier' });
  files.restore(folder);
  // This tablet goes on in the restored folder while the other one uses the new folder, so neither
  // sees the other's board yet.
  await other.api.createBoard({ boardName: 'Quay' });
  expect(await other.names()).toEqual(['Garden', 'Quay']);
  // Six minutes, in which the tablets have to notice the second folder by themselves.
  await vi.advanceTimersByTimeAsync(HOUR / 10);
  for (const tablet of [mine, other]) {
    await vi.waitFor(async () =>
      expect((await tablet.names()).sort()).toEqual(['Garden', 'Pier', 'Quay']),
    );
  }
});

test('nobody forgets a board whose folder is in the trash, nor what an older tablet has drawn on it', async () => {
  const { files, accessToken, mine, other } = await startTwo('google');
  await other.names();
  const [older, oldest] = [1, 2].map(() => new OlderTablet('google', accessToken));
  // Opened before "Pier" exists, so its list knows "Garden" only; the other older tablet opens
  // later and knows both.
  await oldest?.open();
  await mine.api.createBoard({ boardName: 'Pier' });
  await older?.open();
  await older?.draw('Pier', 'old');
  await mine.names();

  const folder = folderIn(files);
  files.trash(folder);
  await other.api.createBoard({ boardName: 'Quay' });
  await mine.names();
  files.restore(folder);
  // It knows nothing of the newer boards, and writes over the list in the old folder.
  await oldest?.draw('Garden', 'oldest');
  mine.restart();
  // "Pier" is missing from the overwritten list and "Quay" lies in the other folder, yet both have
  // to appear.
  await vi.waitFor(async () =>
    expect((await mine.names()).sort()).toEqual(['Garden', 'Pier', 'Quay']),
  );
  expect(await mine.open('Pier')).toBe('old');
});

test.each(Object.values(providerApps))(
  'what is drawn after the folder of boards on %s went into the trash is saved outside of it',
  async (provider) => {
    const { files, mine, other } = await startTwo(provider);
    files.trash(folderIn(files));
    // The board's file went into the trash with its folder, so this save cannot just replace it.
    await mine.draw('Garden', 'tree');
    expect(await mine.uploaded()).toBe('done');
    await other.names();
    expect(await other.allStrokes()).toContain('tree');

    // The folder is looked up anew, as the upload above has made another one; that one goes into
    // the trash too.
    files.trash(folderIn(files));
    await mine.api.createBoard({ boardName: 'Quay' });
    await other.names();
    // An empty text means that the board is there and has no strokes.
    expect(await other.open('Quay')).toBe('');
  },
);
