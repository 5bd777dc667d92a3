/*
 * Tests how drives are connected and used when consent is missing, refused, withdrawn or cut
 * short, against a real service started for the file. The dispatch given to netDriveApi plays the
 * user: when a consent page is requested, it reacts as the variable "answer" says and counts the
 * page in "pages". The tests share the service and the signed-in user, so consents and files from
 * earlier tests are still there; that is why many reset the counter or withdraw a consent before
 * the part they measure.
 */
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type RunningService, startService } from '../../../service';
import { cookieFetch } from '../../../service/testing/cookie-fetch';
import { devTool } from '../../../service/testing/dev-tool';
import { getApi, setServerConfig } from '../../api/current-api';
import { delay } from '../../base/async/delay';
import { isLostSignIn } from '../../base/errors';
import type { BoardInfo } from '../../model/boards/board-info';
import { type Dir, RFile } from '../../model/drives/entries';
import { type AppAction, actions } from '../../store/actions';
import { createAppStore } from '../../store/create-app-store';
import { configOf, signIn } from '../../testing/service-client';
import { netDriveApi } from '../net-drive-api';
import { installDevice } from '../testing';

// A spy rather than a plain stub: waits end at once, and a test can still read how long the code
// meant to wait.
vi.mock('../../base/async/delay', () => ({ delay: vi.fn(async () => {}) }));

const email = 'maya@harbour.example';
let service: RunningService;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  // Port 0 lets the system pick a free port; the tests take the address from service.url.
  service = await startService({ port: 0, quiet: true });
  await installDevice(service.url, cookieFetch());
  setServerConfig(configOf(service), { userAgent: 'plim/pad' });
  await signIn(getApi(), service, email);
});
afterAll(() => service.close());

/** What the user does with the page of a drive that asks for consent. */
type Answer = 'allow' | 'refuse' | 'close' | 'ignore';
let answer: Answer;
let pages = 0;
beforeEach(() => {
  answer = 'allow';
  pages = 0;
  // The visit is not awaited, so the answer arrives later through the callback, as it would from a
  // person.
  netDriveApi.init((action) => {
    if (action.type === 'SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO') visit(action);
    return action;
  });
});

/**
 * The page is counted before anything else, so that a test can wait for it to appear. "ignore"
 * never calls back and leaves the request pending; "close" reports a cancellation without asking
 * the service; the other two send the form to the consent page and pass on what its answer holds.
 */
async function visit({
  oAuthUrl = '',
  callback,
}: Extract<AppAction, { type: 'SAGA_SET_NET_DRIVE_AUTH_MODAL_INFO' }>) {
  pages += 1;
  if (answer === 'ignore') return;
  if (answer === 'close') return callback?.({ errMsg: 'failed', errData: 'cancel' });
  const reply = await fetch(oAuthUrl, {
    method: 'POST',
    headers: { accept: 'application/json' },
    body: new URLSearchParams(answer === 'refuse' ? { refused: 'yes' } : {}),
  });
  const { link } = await reply.json();
  const token = new URL(link).searchParams.get('token');
  // After a refusal the link has no token, and the empty data ends up as a rejection with
  // undefined, while closing the page rejects with "cancel".
  callback?.(token ? { errMsg: 'success', data: token } : { errMsg: 'failed', data: '' });
}

const connect = (provider: 'google' | 'dropbox' | 'onedrive' | 'box') =>
  netDriveApi.netDriveSetup({ provider, platform: 'ipad' });
const namesOf = (files: readonly (Dir | RFile)[]) => files.map(({ name }) => name);

test('a drive is asked for once, and is there afterwards', async () => {
  const drive = await connect('google');
  const { files } = await netDriveApi.openDir(drive.rootDir);
  expect(namesOf(files)).toEqual(
    expect.arrayContaining(['Plans', 'Welcome.pdf', 'Workshop notes']),
  );
  expect(drive.collections).toContain('team_drive');

  await connect('google');
  // Still one: the second connection has to use the consent given for the first.
  expect(pages).toBe(1);
});

test.each([
  ['refuse', undefined],
  ['close', 'cancel'],
] as const)('a user who answers with %s gets no drive', async (given, reason) => {
  answer = given;
  await expect(connect('box')).rejects.toBe(reason);
});

test('whoever gives up and taps again sees the next page', async () => {
  answer = 'ignore';
  const first = connect('dropbox');
  // The first request must have its page open before the second starts, or there would be nothing
  // to give up.
  await vi.waitUntil(() => pages === 1);
  answer = 'allow';
  const second = netDriveApi.netDriveSetup({ provider: 'dropbox' }, false, true);
  await expect(first).rejects.toMatchObject({ isCanceled: true });
  expect((await second).provider).toBe('dropbox');
  // Sooner, the page would have been dropped.
  expect(vi.mocked(delay).mock.lastCall?.[0]).toBeGreaterThan(2000);
});

test('a consent withdrawn in the middle is asked for once more, and the work goes on', async () => {
  const drive = await connect('onedrive');
  pages = 0;
  await devTool(service, 'withdrawals', { email, app: 'onedrive' });
  // Both listings start together and both meet the withdrawn consent. A single page has to serve
  // the two, and each must then deliver the full list.
  const [plans, photos] = await Promise.all([
    netDriveApi.openDir(drive.rootDir),
    netDriveApi.openDir(drive.rootDir),
  ]);
  expect(plans.files.length).toBeGreaterThan(3);
  expect(namesOf(photos.files)).toEqual(namesOf(plans.files));
  expect(pages).toBe(1);

  const welcome = plans.files.find(({ name }) => name === 'Welcome.pdf');
  const { blob } = await netDriveApi.openFile(welcome as RFile);
  expect(blob.size).toBe((welcome as RFile).size);
});

test('whoever closes the page is not asked by what was waiting for it meanwhile', async () => {
  const drive = await connect('onedrive');
  pages = 0;
  await devTool(service, 'withdrawals', { email, app: 'onedrive' });
  answer = 'close';
  // The catches turn rejections into values, so that the reasons of both listings can be compared.
  // One page is closed, and the other listing must take over that answer instead of opening its
  // own.
  const listings = [1, 2].map(() => netDriveApi.openDir(drive.rootDir).catch((reason) => reason));
  expect(await Promise.all(listings)).toEqual(['cancel', 'cancel']);
  expect(pages).toBe(1);
  answer = 'allow';
  // A refusal holds only for work that was already waiting; opening the folder afterwards asks
  // again, which makes two pages.
  expect((await netDriveApi.openDir(drive.rootDir)).files.length).toBeGreaterThan(3);
  expect(pages).toBe(2);
});

test('a token is not taken for one of the account that another tablet chooses just then', async () => {
  await connect('dropbox');
  // The original methods are kept before the spies replace them, and are called with "api" as
  // their object so that they still work as its methods.
  const [api, getToken, listApps] = [
    getApi(),
    getApi().getAppOAuthToken,
    getApi().listConnectedApps,
  ];
  let account = 'first@harbour.example';
  // The account changes after the token has been fetched but before the apps are listed. The token
  // thus stems from the first account while the list names the second, and the connection must
  // fail rather than pair them. On the next try both belong to the second, so it succeeds.
  vi.spyOn(api, 'getAppOAuthToken').mockImplementation(async (...given) => {
    const token = await getToken.apply(api, given);
    account = 'second@harbour.example';
    return token;
  });
  vi.spyOn(api, 'listConnectedApps').mockImplementation(async () =>
    (await listApps.apply(api)).map((app) => ({ ...app, email: account })),
  );
  // Registered as clean-up, so that the methods are restored even when an expectation fails; later
  // tests use the same api.
  onTestFinished(() => vi.mocked(api.getAppOAuthToken).mockRestore());
  onTestFinished(() => vi.mocked(api.listConnectedApps).mockRestore());
  await expect(connect('dropbox')).rejects.toSatisfy(isLostSignIn);
  expect((await connect('dropbox')).account).toBe(account);
});

test('boards go on when their drive wants a new token, and ask when it wants a new consent', async () => {
  const drive = await connect('box');
  const forBoards = netDriveApi.forBoards(drive);
  const list = async () => (await forBoards.opendir(forBoards.rootDir)).files.length;
  pages = 0;
  await devTool(service, 'faults', { kind: 'expired', path: '/drives/box*', times: 1 });
  expect(await list()).toBeGreaterThan(3);
  // An expired token can be renewed without the user, so no page may appear.
  expect(pages).toBe(0);

  await devTool(service, 'withdrawals', { email, app: 'box' });
  answer = 'refuse';
  // The refusal itself rejects with undefined. The next listing goes to the drive without asking
  // and fails with the drive's own error, so the counter stays at one.
  await expect(list()).rejects.toBeUndefined();
  // Every stroke would ask again otherwise.
  await expect(list()).rejects.toThrow();
  expect(pages).toBe(1);
  answer = 'allow';
  // Connecting on purpose opens the second page. The drive made for the boards earlier must then
  // work again, without being made anew.
  await connect('box');
  expect(await list()).toBeGreaterThan(3);
  expect(pages).toBe(2);
});

test('a board becomes a PDF beside the others in the folder for them', async () => {
  const drive = await connect('google');
  const { boards } = await getApi().listBoards({ channelId: 'smart.ALL_BOARDS' });
  const [board] = boards;
  if (!board) throw new Error('The service has no board to export.');
  const names = [];
  for (const name of ['Report.pdf', 'report.PDF', 'Other.pdf', 'REPORT.pdf']) {
    names.push((await netDriveApi.exportToApp('google', name, board)).name);
  }
  // Names are compared without regard to case, and a number is added until one is free:
  // "report.PDF" meets "Report.pdf" and becomes "report_1.pdf"; "REPORT.pdf" finds both taken and
  // becomes "REPORT_2.pdf". The ending is written in small letters.
  expect(names).toEqual(['Report.pdf', 'report_1.pdf', 'Other.pdf', 'REPORT_2.pdf']);
  const { files } = await netDriveApi.openDir(drive.rootDir);
  const folders = files.filter(({ name }) => name === 'Plim');
  expect(folders).toHaveLength(1);
  const [saved] = (await netDriveApi.openDir(folders[0] as Dir)).files;
  expect(saved).toBeInstanceOf(RFile);
  expect(await (await netDriveApi.openFile(saved as RFile)).blob.text()).toMatch(/^%PDF/);
});

test.each(['google', 'box', 'dropbox', 'onedrive'] as const)(
  'a PDF and its folder are on %s once, though only the answers that say so get lost',
  async (provider) => {
    const drive = await connect(provider);
    const [board] = (await getApi().listBoards({ channelId: 'smart.ALL_BOARDS' })).boards;
    const save = () => netDriveApi.exportToApp(provider, 'Minutes.pdf', board as BoardInfo);
    const foldersOf = async () =>
      (await netDriveApi.openDir(drive.rootDir)).files.filter(({ name }) => name === 'Plim');
    // Folders left by earlier exports are removed, so that the first save has to create one and
    // runs into the lost answer.
    for (const { id } of await foldersOf()) await drive.deletefile(id);
    // Dropbox uses POST for listing as well, so its pattern names the call that creates folders;
    // otherwise the fault could be spent on a listing.
    const creation = provider === 'dropbox' ? 'dropbox*create_folder*' : `${provider}*`;
    await devTool(service, 'faults', {
      kind: 'lost',
      method: 'POST',
      path: `/drives/${creation}`,
      times: 1,
    });
    await save();
    // OneDrive takes the pieces of a file by PUT, the others by POST, and Box and Dropbox have
    // separate paths for uploads.
    const method = provider === 'onedrive' ? 'PUT' : 'POST';
    const path = {
      google: 'google*',
      box: 'boxUpload*',
      dropbox: 'dropboxContent*',
      onedrive: 'onedrive*',
    }[provider];
    await devTool(service, 'faults', { kind: 'lost', method, path: `/drives/${path}`, times: 1 });
    const saved = await save();
    const { faults } = await (await fetch(`${service.url}/dev-tools/faults`)).json();
    // An empty list shows that both faults were really used up. Without this the test could pass
    // with no answer lost.
    expect(faults).toEqual([]);
    const folders = await foldersOf();
    expect(folders).toHaveLength(1);
    const listed = (await netDriveApi.openDir(folders[0] as Dir)).files;
    const minutes = listed.filter(({ name }) => name.startsWith('Minutes'));
    // Two saves make two files, the second numbered. An upload repeated blindly after its lost
    // answer would leave a third.
    expect(namesOf(minutes).toSorted()).toEqual(['Minutes.pdf', 'Minutes_1.pdf']);
    expect(minutes.map(({ id }) => id)).toContain(saved.id);
  },
);

test('what was begun on a drive for one user never reaches the drive of the next', async () => {
  const signOut = () => createAppStore().dispatch(actions.auth.setAuthIdle());
  const drive = await connect('google');
  answer = 'ignore';
  // Box may still have a consent from an earlier test; withdrawing it makes sure that a page opens
  // and the request hangs.
  await devTool(service, 'withdrawals', { email, app: 'box' });
  pages = 0;
  const asked = connect('box');
  await vi.waitUntil(() => pages === 1);
  signOut();
  // Otherwise the next user would wait until its time is over.
  await expect(asked).rejects.toMatchObject({ isCanceled: true });

  await signIn(getApi(), service, 'jonas@fieldnote.example');
  answer = 'allow';
  const next = await connect('google');
  expect((await netDriveApi.openDir(next.rootDir)).files.length).toBeGreaterThan(0);
  pages = 0;
  // The drive object belongs to the user who signed out. It has to fail without a page, although
  // the new user has a Google drive and would allow access.
  await expect(netDriveApi.openDir(drive.rootDir)).rejects.toSatisfy(isLostSignIn);
  expect(pages).toBe(0);
});
