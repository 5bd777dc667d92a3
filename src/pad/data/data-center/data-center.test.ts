/*
 * Runs the listing path of the data center from end to end. Requests made through `getApi()` ask a
 * fake drive and a real offline module that lies on an in-memory IndexedDB, and the assertions
 * look both at the answer and at what the device kept of it. Each test starts signed in as `maya`
 * on a device of its own, with `google` as the source. Calling `connect` again changes the network
 * halfway through a test: methods given there answer, the others fail, and `connect({})` leaves
 * only the device to answer.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  addLocalOrDriveApi,
  type BoardInfo,
  type ChannelInfo,
  getApi,
  IdleBoard,
  inTurn,
  type LocalOrDriveApi,
  mockPage,
  removeLocalOrDriveApi,
  setBoardSource,
  setFolderSource,
  setIsDataCenterOn,
} from '#core';
import { FileStore } from '../../../../host/files/file-store';
import { offlineModule } from '../../../../host/offline';
import { BoardDatabase } from '../../../../host/offline/board-database';
import { installModules } from '../../../../host/testing';
import { changeUser } from '../change-user';
import { OfflineModule } from '../database';
import { dataController, outdatedLists } from '.';

/**
 * `fields` is spread last, so a test can override every default here, `isCreator` included.
 */
const board = (boardId: string, fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId,
  isCreator: true,
  openAt: new Date(1),
  ...fields,
});
const folder = (channelId: string): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'folder',
  visible: true,
});

/**
 * Tests match this message to see that the source's own error reached the caller, not some later
 * one.
 */
const unreachable = async () => {
  throw new Error('no network');
};
/** A drive that answers what a test wants, and is out of reach otherwise. */
function connect(answers: { [Name in keyof LocalOrDriveApi]?: () => Promise<unknown> }): void {
  const known = { close: async () => {}, ...answers };
  // An API method that the test doesn't give falls through to `unreachable`, so it rejects like a
  // lost connection instead of being undefined. Don't await the drive object itself: `then` is
  // answered in the same way.
  const drive = new Proxy(known, { get: (_, name) => Reflect.get(known, name) ?? unreachable });
  addLocalOrDriveApi('google', drive as LocalOrDriveApi);
}

const idsOf = ({ boards }: { boards: readonly BoardInfo[] }) =>
  boards.map(({ boardId }) => boardId).join();
const list = async (channelId: string) => idsOf(await getApi().listBoards({ channelId }));
const listFolder = async (folderId: string) => idsOf(await getApi().listFolderBoards({ folderId }));

/**
 * Gives each test its own database and file store name, so that nothing kept by one test can
 * answer in the next.
 */
let devices = 0;
beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  devices += 1;
  const device = `device-${devices}`;
  installModules({
    OfflineModule: offlineModule(new BoardDatabase(device), await FileStore.open(device)),
  });
  changeUser('maya');
  setFolderSource('google');
  setIsDataCenterOn(true);
});

test('the device follows the list of folders and answers for it without a network', async () => {
  const names = async () => (await getApi().listFolders()).folders.map(({ name }) => name).join();
  connect({ listFolders: async () => ({ folders: [folder('B'), folder('A'), folder('C')] }) });
  expect(await names()).toBe('B,A,C');
  // C is missing now. For a drive that marks its record as deleted instead of removing it, and the
  // offline answer below must leave it out as well. B before A shows that the place in the drive's
  // list is kept, not an order by name.
  connect({ listFolders: async () => ({ folders: [folder('B'), folder('A')] }) });
  expect(await names()).toBe('B,A');
  connect({});
  expect(await names()).toBe('B,A');
});

test('a board keeps what decides over its use when it comes from the device', async () => {
  const given = board('a', {
    boardName: 'Plan',
    teamId: 'team.1',
    shareType: 'team_edit',
    sharedPermission: 'none',
    folderId: 'F',
    expireAt: 1.5,
    isCreator: false,
    isOwner: true,
  });
  connect({ listFolderBoards: async () => ({ boards: [given] }) });
  const online = await getApi().listFolderBoards({ folderId: 'F' });
  connect({});
  // The drive's answer goes through the same records as the device's own, so the two must be equal
  // in every field.
  expect(await getApi().listFolderBoards({ folderId: 'F' })).toEqual(online);
  // Equality alone would also hold if both answers had lost the same field, hence the comparison
  // with what the drive sent.
  expect(online.boards).toMatchObject([{ ...given, source: 'google' }]);
});

test('pages that neither the source nor the device can tell are no empty list', async () => {
  setBoardSource('google', 'b');
  const listPages = () => getApi().listPages({ boardId: 'b' });
  connect({});
  // The device has no pages of this board. Since a board always has some, that is treated as not
  // knowing, and the source's error is thrown on.
  await expect(listPages()).rejects.toThrow('no network');
  const pages = [{ ...mockPage, pageId: 'p', boardId: 'b' }];
  // An empty list that comes from the source itself is accepted: the rule about boards without
  // pages counts only after the source has failed.
  for (const listed of [pages, []]) {
    connect({ listPages: async () => ({ pages: listed }) });
    expect((await listPages()).pages).toHaveLength(listed.length);
  }
});

test('a page that is deleted on a drive stays so when older lists are still being kept', async () => {
  // Reaches the same user's records of the same source directly, past the controller.
  const device = new OfflineModule({ userId: 'maya', source: 'google' });
  setBoardSource('google', 'a');
  const { pageId } = await device.createPage({ boardId: 'a' });
  connect({ listPages: async () => ({ pages: await device.listPages({ boardId: 'a' }) }) });
  // The name has to be the one that `fetchList` uses for its queue; under another name this would
  // hold up nothing.
  const keep = (list: () => Promise<void>) => inTurn('lists that the device keeps', list);
  let end = () => {};
  // Occupies the queue until `end` is called, so whatever the listing below wants to keep has to
  // wait behind it.
  void keep(() => new Promise((resolve) => (end = resolve)));
  expect((await getApi().listPages({ boardId: 'a' })).pages).toHaveLength(1);
  // The page goes after it was listed but before the queue moves on. A write of that older list
  // would now store the page as not deleted.
  await device.deletePages({ boardId: 'a', pageIds: [pageId], isSoftDelete: true });
  end();
  // An empty job at the end of the queue: once it is through, everything queued before it has run.
  await keep(async () => {});
  expect(await device.listPages({ boardId: 'a' })).toEqual([]);
});

test('only a list that names all boards takes missing ones from the device', async () => {
  const boards = [
    board('old', { folderId: 'F', lastEditAt: 1 }),
    board('new', { folderId: 'F', lastEditAt: 2 }),
  ];
  connect({
    listFolderBoards: async () => ({ boards }),
    listBoards: async () => ({ boards: boards.slice(1) }),
  });
  // The drive named `old` first; the answer puts the board that was edited last in front.
  expect(await listFolder('F')).toBe('new,old');

  // The recent boards are a selection, so the absence of `old` says nothing and its record has to
  // stay.
  expect(await list('smart.RECENT')).toBe('new');
  // Without `listFolderBoards` the folder can only be listed from the device, which makes the next
  // listings show what is stored there.
  connect({ listBoards: async () => ({ boards: boards.slice(1) }) });
  expect(await listFolder('F')).toBe('new,old');
  // This list names all boards, so `old` is taken from the device and the folder below has lost
  // it.
  expect(await list('smart.ALL_BOARDS')).toBe('new');
  expect(await listFolder('F')).toBe('new');
});

test('a list of a drive neither says what the device holds nor takes what the drive lacks', async () => {
  const device = new OfflineModule({ userId: 'maya', source: 'google' });
  const boards = [board('a', { folderId: 'F', version: 'new' })];
  connect({ listFolderBoards: async () => ({ boards }) });
  await listFolder('F');
  // The drive's `version` is left out of the record, because the device doesn't hold that content
  // yet.
  expect(await device.listAllBoards(true)).toMatchObject([{ version: undefined }]);
  await device.updateBoard('a', { version: 'old unsent' });
  // First the drive lists the board with another version, then it doesn't list it at all. Neither
  // may touch the version of work that is still unsent.
  for (const listed of [boards, []]) {
    connect({ listFolderBoards: async () => ({ boards: listed }) });
    await listFolder('F');
    expect(await device.listAllBoards(true)).toMatchObject([{ version: 'old unsent' }]);
  }
});

test('the open board stays whole on the device until another one is open', async () => {
  const device = new OfflineModule({ userId: 'maya', source: 'google' });
  connect({ listFolderBoards: async () => ({ boards: [board('a', { folderId: 'F' })] }) });
  await listFolder('F');
  await device.createPage({ boardId: 'a' });
  // Another tablet has taken it to another folder.
  connect({ listFolderBoards: async () => ({ boards: [] }) });
  // The same empty list arrives twice. While `a` is open its page must survive, although the
  // folder no longer shows the board; once `b` is open the page goes too.
  for (const [open, pagesLeft] of [
    ['a', 1],
    ['b', 0],
  ] as const) {
    setBoardSource('google', open);
    expect(await listFolder('F')).toBe('');
    expect(await device.listPages({ boardId: 'a' })).toHaveLength(pagesLeft);
  }
});

test('a board that is no longer shared stays away without a network, those of colleagues stay', async () => {
  const shared = { isCreator: false };
  const boards = [
    board('mine no more', shared),
    board('in a folder', { ...shared, folderId: 'F' }),
    board('in a workspace', { ...shared, teamId: 'team.1' }),
  ];
  connect({ listBoards: async () => ({ boards }) });
  expect(await list('smart.SHARED_WITH_ME')).toBe('mine no more,in a folder,in a workspace');
  connect({ listBoards: async () => ({ boards: [] }) });
  expect(await list('smart.SHARED_WITH_ME')).toBe('');
  connect({});
  // Offline, only the board with neither folder nor workspace stays away. The other two are still
  // reachable by another way, so their absence from the shared list wasn't taken as an end of
  // sharing.
  expect(await list('smart.SHARED_WITH_ME')).toBe('in a folder,in a workspace');
  expect(await list('smart.DELETED_BOARDS')).toBe('');
});

test('an answer that cannot be read counts as none', async () => {
  connect({ listFolderBoards: async () => ({ boards: [board('a', { folderId: 'F' })] }) });
  await listFolder('F');
  expect(outdatedLists.has('google', 'F')).toBe(false);
  // None of these yields a whole list: there is no object, no `boards`, something that is no
  // array, and a list with a hole in it. In the last case the readable board `b` is dropped as
  // well, since a partial list would make the rest look deleted.
  for (const answer of [undefined, {}, { boards: {} }, { boards: [board('b'), null] }]) {
    connect({ listFolderBoards: async () => answer });
    expect(await listFolder('F')).toBe('a');
    expect(outdatedLists.has('google', 'F')).toBe(true);
  }
});

test('an older answer says nothing of the list that the device has shown since', async () => {
  let answer: (() => void) | undefined;
  const boards = [board('a')];
  connect({
    listFolderBoards: () =>
      new Promise((resolve) => {
        answer = () => resolve({ boards });
      }),
  });
  const older = listFolder('F');
  // The drive must really have been asked before `connect` replaces it, or the older question
  // would go to the unreachable one.
  await vi.waitFor(() => expect(answer).toBeDefined());
  connect({});
  await listFolder('F');
  answer?.();
  // The older question still gets its own boards, but its number is lower than that of the
  // question answered since, so the list stays marked as outdated.
  expect(await older).toBe('a');
  expect(outdatedLists.has('google', 'F')).toBe(true);
});

test('the device does not answer in the place of a drive that is not set up', async () => {
  connect({ listFolderBoards: async () => ({ boards: [board('a', { folderId: 'F' })] }) });
  await listFolder('F');
  removeLocalOrDriveApi('google');
  // Gives the local source a board that would show up below if its list were taken for the
  // drive's.
  await getApi('local').createBoard({ boardName: 'Mine' });
  expect(await list('smart.ALL_BOARDS')).toBe('a');
});

test('what arrives after another user has signed in is not kept for them', async () => {
  let answer = (_: unknown) => {};
  const answering = new Promise<unknown>((resolve) => {
    answer = resolve;
  });
  connect({ listFolderBoards: () => answering });
  const listing = listFolder('F');
  // The user changes while the drive is still answering. Whoever asked gets the list, yet nothing
  // of it is stored for either user.
  dataController.onUserIdChanged('jonas');
  answer({ boards: [board('a', { folderId: 'F' })] });
  expect(await listing).toBe('a');
  connect({});
  expect(await listFolder('F')).toBe('');
});

test('a new board is kept, and one that the source refuses is refused', async () => {
  connect({ createBoard: async () => board('a', { folderId: 'F' }) });
  expect(await getApi().createBoard({ boardName: 'Plan' })).toMatchObject({ source: 'google' });
  // The drive answers only `createBoard` here, so this listing comes from the device and proves
  // that the new board was stored.
  expect(await listFolder('F')).toBe('a');
  connect({});
  await expect(getApi().createBoard({ boardName: 'Plan' })).rejects.toThrow('no network');
});

test('a copy that older software made in a folder leaves that when it is moved', async () => {
  const device = new OfflineModule({ userId: 'maya', source: 'local' });
  const place = { channelId: 'LOCAL__F', folderId: 'LOCAL__F' };
  const { boardId } = await device.createBoard({ boardName: 'Plan', ...place });
  // Such a copy carries the folder in `channelId` too, so both fields have to be emptied.
  await device.deleteFolderBoards({ boardIds: [boardId] });
  expect(await device.listAllBoards(false)).toMatchObject([{ folderId: '', channelId: '' }]);
});
