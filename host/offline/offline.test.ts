/*
 * Runs the offline module against an IndexedDB in memory and a file store, and checks what its
 * operations give back. A fresh device is set up before a test, with maya signed in, and small
 * helpers add boards and turn lists into joined text, so that one comparison covers both the
 * choice and the order. Drawings and unsent steps are written through a second BoardDatabase of
 * the same device. The later tests go through board files, which are written and then read back.
 */
import 'fake-indexeddb/auto';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { boundsOfAll, PageLog, stepsFor } from '#drawing';
import type { BoardRecord, OfflineModule, PageRecord } from '#native/offline';
import * as pb from '#protocol';
import { FileStore } from '../files/file-store';
import { offlineModule } from '.';
import { BoardDatabase } from './board-database';

/**
 * Databases in memory last as long as the process, so a new name for the device keeps the records
 * of one test out of the next.
 */
let devices = 0;
let device: string;
let files: FileStore;
let store: OfflineModule;
beforeEach(async () => {
  devices += 1;
  device = `device-${devices}`;
  files = await FileStore.open(device);
  store = offlineModule(new BoardDatabase(device), files);
  store.setCurrentUserId('maya');
});

const names = (boards: readonly BoardRecord[]) => boards.map(({ boardName }) => boardName).join();
const ids = (pages: readonly PageRecord[]) => pages.map(({ pageId }) => pageId).join();
/**
 * Without a team this lists the personal space, since only an identifier that starts with "team."
 * is a workspace. Both sources are asked for, so what is missing from a list was left out by the
 * channel and not by its source.
 */
const list = async (channel: string, teamId = '') =>
  names(await store.listBoards('maya', teamId, ['local', 'plim'], `smart.${channel}`));
/**
 * The given fields come last and so can replace any default. The name equals the identifier, which
 * lets the expectations below name boards by either.
 */
const make = (boardId: string, fields: Partial<BoardRecord> = {}) =>
  store.insertBoards('maya', [
    { boardId, boardName: boardId, source: 'local', creatorId: 'maya', ...fields },
  ]);

test('boards outlive the page, and no other user sees them', async () => {
  await make('Plan');
  store.setCurrentUserId('jonas');
  // It has the same identifier as maya's board but another owner. Neither may replace the other,
  // as the two lists at the end show.
  await store.insertBoards('', [{ boardId: 'Plan', boardName: 'Shared', source: 'plim' }]);

  // A new module on a new database object of the same name: what it finds can only come from
  // storage, not from the memory of the first one.
  store = offlineModule(new BoardDatabase(device), files);
  expect(await list('ALL_BOARDS')).toBe('Plan');
  expect(names(await store.listAllBoards('jonas', ['plim'], true))).toBe('Shared');
});

test('what the service has yet to receive is found by its board, and among all', async () => {
  const step = { boardId: 'Plan', pageId: '1', messageId: 1, order: 1, step: new Uint8Array() };
  await new BoardDatabase(device).change(async ({ unsent }) => unsent.put([step]), 'maya');
  // Pla is the beginning of Plan, so a search that takes in everything with the same beginning
  // would wrongly find the step.
  const look = () => Promise.all(['Plan', 'Pla', ''].map((id) => store.hasUnsentSteps?.(id)));
  expect(await look()).toEqual([true, false, true]);
  // The same trap for users: may is the beginning of maya, who owns the step.
  store.setCurrentUserId('may');
  expect(await look()).toEqual([false, false, false]);
});

test('what was drawn without an account is sent by the first one that signs in on the device', async () => {
  const step = { boardId: 'Plan', pageId: '1', messageId: 1, order: 1, step: new Uint8Array() };
  // The step is stored under tablet, before any user record says what kind of user that is.
  await new BoardDatabase(device).change(async ({ unsent }) => unsent.put([step]), 'tablet');
  const fields = { avatarUrl: '', displayName: '', email: '', plan: 'free' };
  const isWaiting = async (userId: string, userType = 'normal') => {
    // The record goes in before the sign-in, because it alone carries the user type:
    // setCurrentUserId is given no more than the identifier.
    await store.insertUsers([{ ...fields, userId, userType }]);
    store.setCurrentUserId(userId);
    return store.hasUnsentSteps?.('Plan');
  };
  // The visitor has no steps and, being mobile, takes over none. The tablet sees its own. Then
  // maya, the first normal user, takes them over, so that jonas comes too late, the tablet has
  // none left, and maya still has them when she returns.
  expect(await isWaiting('visitor', 'mobile')).toBe(false);
  expect(await isWaiting('tablet', 'mobile')).toBe(true);
  expect(await isWaiting('maya')).toBe(true);
  expect(await isWaiting('jonas')).toBe(false);
  expect(await isWaiting('tablet', 'mobile')).toBe(false);
  expect(await isWaiting('maya')).toBe(true);
});

test('smart channels choose as the service does', async () => {
  // The names are chosen so that sorting by identifier gives new before old, and the order of
  // insertion gives the opposite.
  await make('old', { openAt: 1, isStarred: true });
  await make('new', { openAt: 2 });
  await make('form', { boardType: 'template' });
  // The team board and the filed one both have the permission none, so they can be listed only for
  // their workspace or their folder. The last three are templates, which the channels of boards in
  // use must leave out.
  await store.insertBoards('', [
    { boardId: '1', boardName: 'team', source: 'plim', teamId: 'team.1', permission: 'none' },
    { boardId: '2', boardName: 'granted', source: 'plim', permission: 'read' },
    { boardId: '3', boardName: 'filed', source: 'plim', permission: 'none', folderId: 'F' },
    { boardId: '4', boardName: 'public', source: 'plim', boardType: 'template', isPublic: true },
    { boardId: '5', boardName: 'common', source: 'plim', boardType: 'template', teamId: 'team.1' },
    {
      ...{ boardId: '6', boardName: 'own', source: 'plim', boardType: 'template' },
      ...{ creatorId: 'maya', teamId: 'team.2' },
    },
  ]);
  // Sorted by the time of opening, latest first: 2 comes before 1. The boards from the service
  // were never opened and are missing.
  expect(await list('RECENT')).toBe('new,old');
  expect(await list('STARRED_BOARDS')).toBe('old');
  expect(await list('PRIVATE_BOARDS', 'personal')).toBe('new,old');
  // The granted board is here for its permission and the filed one for its folder. The team board
  // belongs to a workspace, which has a space of its own.
  expect(await list('ALL_BOARDS', 'personal')).toBe('granted,filed,new,old');
  // Local boards know no teams and are listed in every space, so new and old show up here as well.
  expect(await list('ALL_BOARDS', 'team.1')).toBe('team,new,old');
  // The filed board is somebody else's too, but its permission is none, and being in a folder does
  // not count in this channel.
  expect(await list('SHARED_WITH_ME')).toBe('granted');
  // The public template has neither a workspace nor maya as its creator, so it is missing here and
  // found by listPublicTemplates alone.
  expect(await list('TEMPLATES', 'personal')).toBe('form');
  expect(await list('TEMPLATES', 'team.1')).toBe('common,form');
  expect(await list('TEMPLATES', 'team.2')).toBe('own,form');
  expect(names(await store.listPublicTemplates(['plim']))).toBe('public');
  expect(names(await store.listFolderBoards('maya', '', 'F'))).toBe('filed');
});

test('a deleted board waits in the trash for thirty days', async () => {
  await make('Plan');
  await store.deleteBoards(['Plan'], 'smart.ALL_BOARDS');
  expect([await list('ALL_BOARDS'), await list('DELETED_BOARDS')]).toEqual(['', 'Plan']);
  // Restoring needs no more than the flag: the time of expiry goes back to 0 with it, and a later
  // clean-up has nothing to go by.
  const [restored] = await store.updateBoards([{ boardId: 'Plan', isBoardDeleted: false }]);
  expect(restored).toMatchObject({ boardName: 'Plan', expiredAt: 0 });

  await store.insertFolders('maya', [
    { folderId: 'F', folderName: 'F', source: 'local', isStarred: false, lastEditAt: '' },
  ]);
  // The second way into the trash: the board is local, so it follows its folder there.
  await store.addBoardsToFolder('F', ['Plan']);
  await store.deleteFolders(['F']);
  expect([await list('ALL_BOARDS'), await list('DELETED_BOARDS')]).toEqual(['', 'Plan']);

  // The inner Date.now is called before the return value is set and still gives the real time.
  // From then on the clock stands 31 days later, one day past the limit.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 31 * 24 * 3600 * 1000);
  // Signing in again is what starts the removal of expired boards; the clock alone changes
  // nothing.
  store.setCurrentUserId('maya');
  expect(await list('DELETED_BOARDS')).toBe('');
  expect(await store.listPages('Plan')).toEqual([]);
  vi.restoreAllMocks();
});

describe('pages', () => {
  beforeEach(async () => {
    await make('Plan');
    const [first] = await store.listPages('Plan');
    // The new board already has a page. It is deleted for good, not softly, so that a to d are the
    // only ones and get the numbers 0 to 3.
    await store.deletePages('Plan', [first?.pageId ?? ''], false);
    const pages = ['a', 'b', 'c', 'd'].map((pageId) => ({ pageId, boardId: 'Plan' }));
    await store.insertPagesAt('Plan', '', pages);
  });
  const order = async () => ids(await store.listPages('Plan'));

  test('take the place that another one has', async () => {
    // The place is that of c before the move, index 2 of a,b,c,d. Without a the others are b,c,d,
    // and index 2 there lies behind c.
    await store.setPageOrder('Plan', 'a', 'c');
    expect(await order()).toBe('b,c,a,d');
    // Moved towards the front, the page lands before the named one: c stands at index 1 of
    // b,c,a,d.
    await store.setPageOrder('Plan', 'd', 'c');
    expect(await order()).toBe('b,d,c,a');
    // No page has this name, so d goes to the end.
    await store.setPageOrder('Plan', 'd', 'gone');
    expect(await order()).toBe('b,c,a,d');
  });

  test('come back from a deletion to where they were', async () => {
    // A soft deletion leaves the records with their numbers: b keeps 1, and so comes back between
    // a with 0 and d with 3.
    await store.deletePages('Plan', ['b', 'c'], true);
    expect(await order()).toBe('a,d');
    const counted = await store.listAllBoards('maya', ['local'], true);
    expect(counted).toMatchObject([{ pageCount: 2 }]);
    await store.updatePages([{ pageId: 'b', isPageDeleted: false }]);
    expect(await order()).toBe('a,b,d');
  });

  test('make their board look like the first of them, whichever that is by now', async () => {
    const look = async () => (await store.listAllBoards('maya', ['local'], true))[0]?.previewUrlV2;
    const pages = ['a', 'b'].map((pageId) => ({ pageId, previewUrlV2: `look of ${pageId}` }));
    await store.updatePages(pages);
    expect(await look()).toBe('look of a');
    await store.setPageOrder('Plan', 'b', 'a');
    expect(await look()).toBe('look of b');
    // The first page is now c, which has no picture. The board must lose the look of b and not
    // keep it.
    await store.deletePages('Plan', ['a', 'b'], true);
    expect(await look()).toBe('');
  });

  test('are copied behind the last of their originals', async () => {
    // Asked for as c and a, but the copies come in the order of the pages. The last original is c,
    // so both stand before d.
    const copies = ids(await store.clonePages('Plan', ['c', 'a']));
    expect(await order()).toBe(`a,b,c,${copies},d`);
    expect(copies).toMatch(/^OFFLINE__[0-9a-f]{20},OFFLINE__[0-9a-f]{20}$/);
  });
});

/** Puts something on the page, as the canvas does. */
async function draw(pageId: string, guestId: string): Promise<void> {
  // The guest identifier serves as a mark by which drawnOn recognises the stroke. It is added as a
  // piece behind the stored file, and reading the page has to join the two.
  const file = new pb.PageFile().setPageEventsList([new pb.PageEvent().setGuestId(guestId)]);
  await new BoardDatabase(device).change(({ logs }) => logs.add(pageId, file.serializeBinary()));
}

const readFile = async (path: string) =>
  pb.readBoardFile(new Uint8Array(await files.read(path).arrayBuffer()));

async function drawnOn(boardId: string): Promise<string[]> {
  // The file stays at this path, and the last test opens it again as a board.
  expect(await store.saveAsPlimFile(boardId, '/cache/look.plim')).toBe(true);
  const { pages } = await readFile('/cache/look.plim');
  return pages.flatMap((page) => page.getPageEventsList().map((event) => event.getGuestId()));
}

test('a board gives back the presentation frames with which it came', async () => {
  const frame = new pb.Frame().setFrameId('f').setSkip(true);
  const given = new pb.PageAttachments().setPageId('1').setFramesList([frame]);
  const pages = [new pb.PageFile().setPageId('1')];
  const file = pb.writeBoardFile(new pb.BoardFile(), pages, [], [given]);
  await files.write('/cache/framed.plim', new Blob([file]));
  const options = { source: 'local' };
  const opened = await store.createBoardFromPlimFile('maya', '/cache/framed.plim', options);
  await store.saveAsPlimFile(opened.boardId, '/cache/again.plim');

  const [page] = await store.listPages(opened.boardId);
  const [kept] = (await readFile('/cache/again.plim')).attachments;
  // The frames must follow the page to the identifier that it has on this device, whatever it was
  // called in the file.
  expect(kept?.getPageId()).toBe(page?.pageId);
  expect(kept?.getFramesList()).toEqual([frame]);
});

test('a template lies in the middle of a page of fixed size, with its frames', async () => {
  const frame = new pb.Frame().setFrameId('f').setRight(200).setBottom(100);
  const attachments = new pb.PageAttachments().setPageId('1').setFramesList([frame]);
  const note = new pb.Magnet().setMagnetId('1').setPositionX(100).setPositionY(50);
  note.setPostIt(new pb.PostIt().setWidth(200).setHeight(100));
  const pages = [new pb.PageFile().setPageId('1').setPageEventsList(stepsFor([{ to: note }]))];
  const file = pb.writeBoardFile(new pb.BoardFile(), pages, [], [attachments]);
  await files.write('/cache/template.plim', new Blob([file]));
  const options = { source: 'local' };
  const template = await store.createBoardFromPlimFile('maya', '/cache/template.plim', options);
  await make('Plan', { restrictedType: 'fixed', restrictedWidth: 1000, restrictedHeight: 600 });
  const [first] = await store.listPages('Plan');
  // It goes before the first page and thus becomes pages[0] in the saved file.
  await store.insertTemplateToBoard('Plan', first?.pageId ?? '', template.boardId);

  await store.saveAsPlimFile('Plan', '/cache/plan.plim');
  const saved = await readFile('/cache/plan.plim');
  const { items } = new PageLog(saved.pages[0]?.getPageEventsList()).content;
  // The middle of 1000 by 600 is 500, 300. A drawing of 200 by 100 around it reaches from 400 to
  // 600 and from 250 to 350. The frame began at 0, 0 and has to move by the same 400 and 250.
  const area = { left: 400, top: 250, right: 600, bottom: 350 };
  expect(boundsOfAll(items)).toEqual(area);
  expect(saved.attachments[0]?.getFramesList()[0]?.toObject()).toMatchObject(area);
});

test('copies and board files take along the pages with what is drawn on them', async () => {
  await make('Plan', { backgroundColor: '#E1FBFE', restrictedType: 'vertical' });
  const [page] = await store.listPages('Plan');
  const pageId = page?.pageId ?? '';
  await draw(pageId, 'stroke');
  const look = {
    name: 'Goals',
    previewUrlV2: 'https://pictures.example/1',
    thumbnailUrlV2: 'https://pictures.example/2',
    landingRect: { left: -1, top: 2, right: 30, bottom: 40 },
  };
  await store.updatePages([{ pageId, ...look }]);

  const [copy] = await store.cloneBoards('maya', 'local', 'F', '', ['Plan']);
  const own = { folderId: 'F', channelId: '' };
  expect(copy).toMatchObject({ boardName: 'Plan', ...own, backgroundColor: '#E1FBFE' });
  // The original goes first, so the stroke that is then found must be the copy's own.
  await store.deleteBoards(['Plan'], '');
  expect(await drawnOn(copy?.boardId ?? '')).toEqual(['stroke']);

  const options = { source: 'google', folderId: 'G' };
  const opened = await store.createBoardFromPlimFile('maya', '/cache/look.plim', options);
  expect(opened).toMatchObject({ restrictedType: 'vertical', isCreator: true, pageCount: 1 });
  expect(opened.thumbnailUrlV2).toBe(look.thumbnailUrlV2);
  // With a known identifier the file is opened into the board that is there. It must still have
  // one page and one stroke, not two of each.
  const known = { ...options, boardId: opened.boardId };
  await store.createBoardFromPlimFile('maya', '/cache/look.plim', known);
  expect(await store.listPages(opened.boardId)).toMatchObject([look]);
  expect(await drawnOn(opened.boardId)).toEqual(['stroke']);
  expect(await drawnOn(copy?.boardId ?? '')).toEqual(['stroke']);

  // Bytes that are no board make the opening fail, while saving a board that does not exist merely
  // answers false.
  await files.write('/cache/other', new Blob(['no board']));
  await expect(store.createBoardFromPlimFile('maya', '/cache/other', options)).rejects.toThrow();
  expect(await store.saveAsPlimFile('gone', '/cache/gone.plim')).toBe(false);
});
