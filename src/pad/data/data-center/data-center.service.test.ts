/*
 * Checks that lists answered without a network match what was listed before and what has happened
 * since. The tests share one running service, so boards made in one remain for the next, while
 * signIn sets up the tablet for a user. Going offline means replacing fetch by one that rejects,
 * so each test must do its online listing first.
 */
import 'fake-indexeddb/auto';
import createSagaMiddleware from 'redux-saga';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import {
  actions,
  createAppStore,
  getApi,
  prodServerConfig,
  rootSagas,
  SmartChannelIds,
  setFolderSource,
  setIsDataCenterOn,
  setServerConfig,
} from '#core';
import { FileStore } from '../../../../host/files/file-store';
import { offlineModule } from '../../../../host/offline';
import { BoardDatabase } from '../../../../host/offline/board-database';
import { installModules } from '../../../../host/testing';
import { type RunningService, startService } from '../../../../service';
import { cookieFetch } from '../../../../service/testing/cookie-fetch';
import { devTool } from '../../../../service/testing/dev-tool';
import { changeUser } from '../change-user';

let service: RunningService;
beforeAll(async () => {
  // Port 0 lets the system pick a free one; signIn takes the resulting address from the service's
  // url.
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());
afterEach(() => {
  vi.unstubAllGlobals();
});

/** Signs in on a new tablet. */
async function signIn(email: string): Promise<void> {
  vi.stubGlobal('fetch', cookieFetch());
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  setServerConfig({ ...prodServerConfig, restBaseUrl: `${service.url}/v1` });
  setFolderSource('plim');
  setIsDataCenterOn(true);
  installModules({
    OfflineModule: offlineModule(new BoardDatabase(email), await FileStore.open(email)),
  });
  const { user } = await getApi().authUser({ accessToken });
  // The id comes with the service's answer, so the device's boards can be tied to the user only
  // after authUser.
  changeUser(user.userId);
}

/** The names in every list that the home of a team offers. */
async function readHome(teamId: string): Promise<Record<string, string[]>> {
  const { folders } = await getApi().listFolders({ teamId });
  const home: Record<string, string[]> = { folders: folders.map(({ name }) => name) };
  for (const { channelId: folderId, name } of folders) {
    const { boards } = await getApi().listFolderBoards({ folderId, teamId });
    // Sorted, so that the comparison is about which boards are listed and not about their order.
    // The folders' names keep theirs.
    home[name] = boards.map(({ boardName = '' }) => boardName).sort();
  }
  // Search and team boards are taken out here, so the comparison doesn't cover them.
  const { SEARCH, TEAM_BOARDS, ...channels } = SmartChannelIds;
  for (const channelId of Object.values(channels)) {
    const { boards } = await getApi().listBoards({ channelId, teamId });
    home[channelId] = boards.map(({ boardName = '' }) => boardName).sort();
  }
  return home;
}

test.each(['maya@harbour.example', 'jonas@fieldnote.example'])(
  'without a network, the tablet of %s shows the home as it was',
  async (email) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    await signIn(email);
    const { teams } = await getApi().listTeams();
    // Reading every home online gives the expected lists and also fills the records that the
    // second reading is answered from.
    const online = new Map<string, Record<string, string[]>>();
    for (const { teamId } of teams) online.set(teamId, await readHome(teamId));

    // A fetch without a connection rejects with a TypeError, whereas an error response would still
    // resolve.
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')));
    for (const [teamId, home] of online) expect(await readHome(teamId)).toEqual(home);
    // With no teams the loop above would compare nothing and pass.
    expect(online.size).toBeGreaterThan(1);
  },
);

test('what was deleted on another tablet is in the trash without a network', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await signIn('maya@harbour.example');
  const list = async (channelId: string) =>
    (await getApi().listBoards({ channelId })).boards.map(({ boardId }) => boardId);
  const { PRIVATE_BOARDS, DELETED_BOARDS } = SmartChannelIds;
  const { boardId } = await getApi().createBoard({ channelId: PRIVATE_BOARDS });
  expect(await list(PRIVATE_BOARDS)).toContain(boardId);
  // The device hears of it only by the next list.
  await getApi().deleteBoards({ channelId: PRIVATE_BOARDS, boardIds: [boardId] });
  // The board is now missing from the list. As it is the user's own and in no folder, letGo
  // deletes it from the private boards, which puts it into the trash.
  await list(PRIVATE_BOARDS);

  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')));
  // For the service's boards a list may be answered before it is saved, so the device is asked
  // again until the board is gone.
  await vi.waitFor(async () => expect(await list(PRIVATE_BOARDS)).not.toContain(boardId));
  expect(await list(DELETED_BOARDS)).toContain(boardId);
});

// The two channels take different ways through the fetcher: a board missing among the starred ones
// loses its star, while one missing among all boards goes through letGo, which erases a
// colleague's team board.
test.each([SmartChannelIds.STARRED_BOARDS, SmartChannelIds.ALL_BOARDS])(
  'what a colleague has deleted since is missing in %s without a network, too',
  async (channelId) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const [maya, ines] = ['maya@harbour.example', 'ines@harbour.example'];
    await signIn(ines);
    const { teams } = await getApi().listTeams();
    const teamId = teams.find(({ name }) => name === 'Lighthouse Project')?.teamId;
    const { boardId } = await getApi().createBoard({ teamId, boardName: 'Gone soon' });
    // Opens the board to the team, as the colleague has to see it before it can go missing for
    // her.
    await getApi().updateBoard({ boardId, shareType: 'team_edit' });
    // Looks up the api on each call, so the same check serves whoever is signed in, with or
    // without a network.
    const isListed = async () =>
      (await getApi().listBoards({ channelId, teamId })).boards.some(
        (board) => board.boardId === boardId,
      );

    await signIn(maya);
    await getApi().starBoards({ boardIds: [boardId] });
    // Proves that the board was listed for her; otherwise its absence later would tell nothing.
    expect(await isListed()).toBe(true);
    await signIn(ines);
    await getApi().deleteBoards({ channelId: SmartChannelIds.ALL_BOARDS, boardIds: [boardId] });
    await signIn(maya);
    // This list is still made online, and it is how her tablet learns of the loss.
    expect(await isListed()).toBe(false);
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')));
    await vi.waitFor(async () => expect(await isListed()).toBe(false));
  },
);

test('what has happened to boards since they were listed holds without a network', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await signIn('maya@harbour.example');
  // The store runs with the app's own workflows, as the actions below must reach the device's
  // records without a call of the api.
  const workflows = createSagaMiddleware();
  const { dispatch } = createAppStore(workflows);
  workflows.run(rootSagas);
  const { PRIVATE_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannelIds;
  const names = async (channelId: string) =>
    (await getApi().listBoards({ channelId })).boards.map(({ boardName }) => boardName);
  const make = async (boardName: string) =>
    (await getApi().createBoard({ channelId: PRIVATE_BOARDS, boardName })).boardId;
  const [plan, draft] = [await make('Plan'), await make('Draft')];
  // Lets the device keep both boards, since news of a board that it doesn't know is passed over.
  await names(PRIVATE_BOARDS);

  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')));
  const fields = { boardName: 'Plan B', folderId: 'trips', isStarred: true };
  dispatch(actions.channel.updateBoardFields(plan, fields));
  dispatch(actions.trigger.sagaOnUserBoardUpdate('softDelete', draft));
  // Dispatching doesn't wait for the records to be written, so the later change is awaited before
  // the rest is read.
  await vi.waitFor(async () => expect(await names(DELETED_BOARDS)).toContain('Draft'));
  expect(await names(PRIVATE_BOARDS)).not.toContain('Draft');
  expect(await names(STARRED_BOARDS)).toContain('Plan B');
  // No such folder is made in this test; the folder id on the board's record is enough for it to
  // be listed.
  expect((await getApi().listFolderBoards({ folderId: 'trips' })).boards).toHaveLength(1);
  // Coming back offline shows that the trash kept the whole record, name included.
  dispatch(actions.trigger.sagaOnUserBoardUpdate('recover', draft));
  await vi.waitFor(async () => expect(await names(PRIVATE_BOARDS)).toContain('Draft'));
});

test('what has happened to folders since they were listed holds without a network', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await signIn('maya@harbour.example');
  const workflows = createSagaMiddleware();
  const { dispatch } = createAppStore(workflows);
  workflows.run(rootSagas);
  const make = (folderName: string) => getApi().createFolder({ folderName });
  const [trips, old] = [await make('Trips'), await make('Old')];
  // Puts name and star into one string, so a starred 'Travels' reads 'Travels*'.
  const listed = async () =>
    (await getApi().listFolders()).folders.map(
      ({ name, isStarred }) => name + (isStarred ? '*' : ''),
    );
  // Leaves the folders with the device and also supplies the store, which needs them before they
  // can be changed.
  const { folders } = await getApi().listFolders();
  dispatch(actions.channel.setChannels(folders, trips.channelId));

  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')));
  // The service never hears of this folder, so only the device can list it.
  const added = { ...trips, channelId: 'new', name: 'New', visible: undefined };
  dispatch(actions.channel.addChannels([added]));
  // Name and star of one folder change by separate actions, and neither may undo the other.
  dispatch(actions.channel.updateChannel({ channelId: trips.channelId, name: 'Travels' }));
  dispatch(actions.channel.setFolderStar(trips.channelId, true));
  dispatch(actions.channel.deleteChannels([old.channelId]));
  await vi.waitFor(async () => expect(await listed()).not.toContain('Old'));
  // The order doesn't matter here, and the account may have other folders as well.
  expect(await listed()).toEqual(expect.arrayContaining(['Travels*', 'New']));
});
