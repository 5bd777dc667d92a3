/*
 * Runs operations that change something against a started service, once with a failure and once
 * with a lost answer, and compares what the caller hears and how many requests went out. The setup
 * wraps `fetch` in a counter, points the shared client at the service and signs in. Two tables
 * sort the operations by whether a request may be sent again, and each entry becomes a case with
 * things made for it alone. The counter is shared by the whole module, so cases must not run at
 * the same time.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { Rect } from '../model/geometry/rect';
import { configOf, signIn } from '../testing/service-client';
import { getApi, setServerConfig } from './current-api';
import type { OperationName } from './operations';

let service: RunningService;
/** How often requests that change something were sent. */
let sent = 0;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  const send = cookieFetch();
  vi.stubGlobal('fetch', (...[url, init]: Parameters<typeof fetch>) => {
    // A request without a stated method counts as a change too, since only an explicit `GET` is
    // left out.
    if (init?.method !== 'GET' && String(url).includes('/v1/')) sent += 1;
    return send(url, init);
  });
  // Before this the shared client has the production configuration, so signing in has to wait for
  // it.
  setServerConfig(configOf(service));
  const { teams } = await signIn(getApi(), service, 'tomas@harbour.example');
  getApi().setState({ personalTeamId: teams[0]?.teamId });
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.close();
});

const edges = { left: 0, top: 0, right: 9, bottom: 9 };
const body = { message: 'Hi', x: 1, y: 2 };

/** One of each thing that can be changed, which nobody has changed yet. */
async function makeThings() {
  const api = getApi();
  const { teams } = await api.listTeams();
  const workspace = teams.find(({ isWorkspace }) => isWorkspace) ?? { teamId: '' };
  // Board and folder don't need each other and are made together. The rest follows in the order of
  // the ids it needs: the page needs the board, the thread, sticker and frame need the page, and
  // the comment needs the thread.
  const [{ boardId }, { channelId: folderId }] = await Promise.all([
    api.createBoard({}),
    api.createFolder({ folderName: 'Plans' }),
  ]);
  const { pageId } = await api.createPage({ boardId });
  const page = { boardId, pageId };
  const [{ thread }, { sticker }, { frameId }, { users }] = await Promise.all([
    api.addAnnotationThread({ ...page, body }),
    api.addAnnotationSticker({ ...page, body }),
    api.addFrame({ ...page, ...edges, index: 0 }),
    api.listUsers({ teamId: workspace.teamId }),
  ]);
  const inThread = { ...page, threadId: thread.thread_id };
  const { comment } = await api.addThreadComment({ ...inThread, body });
  const token = await devTool(service, 'tokens', { email: 'tomas@harbour.example' });
  // The request id is the last part of the page's address, so an address that ends in `/abc` gives
  // `abc` below.
  const waitingDevice = await devTool(service, 'waiting-devices', {});
  // `userIds` leaves out the signed-in user, known by the start of the address, so that granting
  // and removing concern others. A user without an address is kept.
  return {
    ...{ boardId, folderId, page, inThread, boardIds: [boardId] },
    teamId: workspace.teamId,
    accessToken: token.access_token,
    requestId: waitingDevice.page.split('/').at(-1),
    frame: { ...page, frameId },
    inSticker: { ...page, stickerId: sticker.sticker_id },
    inComment: { ...inThread, commentId: comment.comment_id },
    userIds: users.filter(({ email }) => !email?.startsWith('tomas')).map(({ userId }) => userId),
  };
}
type Things = Awaited<ReturnType<typeof makeThings>>;
/**
 * The tables are checked against this with `satisfies`, which refuses a name that is no operation
 * and still lets each table keep its own keys.
 */
type Changes = Partial<Record<OperationName, (things: Things) => Promise<unknown>>>;

/**
 * Fetched while the module loads, before `beforeAll` has set the server. The cases depend on this
 * object following `setServerConfig`; a client tied to its first configuration would not reach the
 * started service.
 */
const api = getApi();
const emails = ['zoe@harbour.example'];

/** What users have changed, and what may be asked for twice. */
const repeated = {
  authUser: ({ accessToken }) => api.authUser({ accessToken }),
  registerIpadUser: () => api.registerIpadUser({ device_uuid: 'tablet', apple_token: 'token' }),
  loginBoardByRequestId: ({ requestId }) => api.loginBoardByRequestId({ requestId }),
  updateProfile: () => api.updateProfile({ displayName: 'Tom' }),
  // `picture` is declared further down, which works because it is read only when the case runs,
  // after the whole module has been evaluated.
  uploadAvatarFile: () => api.uploadAvatarFile({ blob: picture }),
  setUserPreference: () => api.setUserPreference({ skipCreateCanvasModal: true }),
  requestDeleteAccount: () => api.requestDeleteAccount(),

  updateBoard: ({ boardId }) => api.updateBoard({ boardId, backgroundColor: '#18191A' }),
  setBoardName: ({ boardId }) => api.setBoardName({ boardId, boardName: 'Garden' }),
  starBoards: ({ boardIds }) => api.starBoards({ boardIds }),
  unstarBoards: ({ boardIds }) => api.unstarBoards({ boardIds }),
  deleteBoards: ({ boardIds }) => api.deleteBoards({ boardIds, channelId: 'smart.DELETED_BOARDS' }),
  // The board of this case was not deleted before. The service has to accept the request even so,
  // as only the outcome and the number of requests are compared.
  undeleteBoards: ({ boardIds }) => api.undeleteBoards({ boardIds }),
  grantUsersBoards: (given) => api.grantUsersBoards({ ...given, permission: 'read' }),
  removeBoardMember: (given) => api.removeBoardMember(given),
  openBoardByIdWithoutRelation: ({ boardId }) => api.openBoardByIdWithoutRelation(boardId),
  downloadBoard: ({ boardId }) => api.downloadBoard({ boardId }),
  shareBoardToEmails: ({ boardId }) => api.shareBoardToEmails({ boardId, emails }),
  getWorkspaceBoardShareCode: ({ boardId }) => api.getWorkspaceBoardShareCode(boardId),

  addBoardsToFolder: (given) => api.addBoardsToFolder({ ...given, teamId: '' }),
  deleteFolderBoards: (given) => api.deleteFolderBoards(given),
  addBoardsFromPrivateToWorkspace: ({ boardIds, teamId }) =>
    api.addBoardsFromPrivateToWorkspace({ boardIds, teamId }),
  addBoardsFromWorkspaceToPrivate: ({ boardIds, teamId }) =>
    api.addBoardsFromWorkspaceToPrivate({ boardIds, teamId }),
  renameFolder: ({ folderId }) => api.renameFolder({ folderId, folderName: 'Ideas' }),
  starFolder: ({ folderId }) => api.starFolder({ folderId }),
  unstarFolder: ({ folderId }) => api.unstarFolder({ folderId }),
  leaveFolder: ({ folderId }) => api.leaveFolder({ folderId }),
  // A repeated request may find the folder already gone and must succeed all the same, or the
  // caller would hear of a failure.
  hardDeleteFolders: ({ folderId }) => api.hardDeleteFolders({ folderIds: [folderId] }),
  updateFolderShareType: ({ folderId }) =>
    api.updateFolderShareType({ folderId, shareType: 'team_view' }),
  shareFolderToEmails: ({ folderId }) => api.shareFolderToEmails({ folderId, emails }),
  revokeFolderUsers: (given) => api.revokeFolderUsers(given),

  deletePages: ({ page }) => api.deletePages({ ...page, pageIds: [page.pageId] }),
  setPageName: ({ page }) => api.setPageName({ ...page, name: 'One' }),
  setPageLandingRect: ({ page }) => api.setPageLandingRect({ ...page, rect: new Rect(0, 0, 9, 9) }),
  deleteFrame: ({ frame }) => api.deleteFrame(frame),
  toggleFrameSkip: ({ frame }) => api.toggleFrameSkip({ ...frame, skip: false }),
  reorderFrame: ({ frame }) => api.reorderFrame({ ...frame, index: 0 }),
  // Sends the edges the frame was made with, so the request changes no value and still counts as a
  // change.
  updateFrameRect: ({ frame }) => api.updateFrameRect({ ...frame, ...edges }),
  updateFrameEffect: ({ frame }) =>
    api.updateFrameEffect({ ...frame, effect: 'kDissolve', direction: 'kNone' }),

  deleteAnnotationThread: ({ inThread }) => api.deleteAnnotationThread({ ...inThread, body: {} }),
  deleteAnnotationSticker: ({ inSticker }) =>
    api.deleteAnnotationSticker({ ...inSticker, body: {} }),
  moveAnnotationThread: ({ inThread }) => api.moveAnnotationThread({ ...inThread, body }),
  moveAnnotationSticker: ({ inSticker }) => api.moveAnnotationSticker({ ...inSticker, body }),
  editAnnotationThread: ({ inThread }) => api.editAnnotationThread({ ...inThread, body }),
  resolveAnnotationThread: ({ inThread }) => api.resolveAnnotationThread(inThread),
  unresolveAnnotationThread: ({ inThread }) => api.unresolveAnnotationThread(inThread),
  deleteThreadComment: ({ inComment }) => api.deleteThreadComment(inComment),
  editThreadComment: ({ inComment }) => api.editThreadComment({ ...inComment, body }),
  setThreadsAlwaysShow: ({ boardId }) => api.setThreadsAlwaysShow(boardId),
  unsetThreadsAlwaysShow: ({ boardId }) => api.unsetThreadsAlwaysShow(boardId),
} satisfies Changes;

/** What would be there twice. */
const sentOnce = {
  // A second request here would leave a second board, so the caller is told of the lost answer
  // instead.
  createBoard: () => api.createBoard({}),
  createFolder: () => api.createFolder({ folderName: 'Plans' }),
  cloneBoards: ({ boardIds }) => api.cloneBoards({ boardIds }),
  createPage: ({ boardId }) => api.createPage({ boardId }),
  clonePages: ({ page }) => api.clonePages({ ...page, pageIds: [page.pageId] }),
  addFrame: ({ page }) => api.addFrame({ ...page, ...edges, index: 0 }),
  addAnnotationThread: ({ page }) => api.addAnnotationThread({ ...page, body }),
  addAnnotationSticker: ({ page }) => api.addAnnotationSticker({ ...page, body }),
  addThreadComment: ({ inThread }) => api.addThreadComment({ ...inThread, body }),
} satisfies Changes;

/**
 * `atob` gives a string with one character per byte, which `charCodeAt` turns back into bytes. A
 * `Blob` made of the string itself would hold it as UTF-8, with two bytes for each character above
 * 127.
 */
const picture = new Blob([
  Uint8Array.from(
    atob(
      'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    ),
    (letter) => letter.charCodeAt(0),
  ),
]);

/**
 * `times` is the number of requests expected after a lost answer: 2 where the client asks again, 1
 * where it gives up. The name is kept in the row for the title of the test.
 */
const rows = (changes: Changes, times: number) =>
  Object.entries(changes).map(([name, change]) => ({ name, change, times }));

test.each([...rows(repeated, 2), ...rows(sentOnce, 1)])(
  'of a lost answer to $name nobody hears where it can be asked for again, but of a failure they do',
  async ({ change, times }) => {
    // Made before a fault is set, as otherwise one of these requests would meet the fault in place
    // of the change under test. Both runs below use the same things.
    const things = await makeThings();
    const outcomeAt = async (fault: string) => {
      // The fault strikes once, so the first request meets it and a repeated one gets through.
      await devTool(service, 'faults', { kind: fault, path: '/v1/*', times: 1 });
      // Reset after the things are made and the fault is set, so that only requests of the change
      // itself are counted.
      sent = 0;
      // Both handlers return a word, so a rejection doesn't end the test and the count can be
      // compared along with it.
      const outcome = await change(things).then(
        () => 'done',
        () => 'failed',
      );
      return [outcome, sent];
    };
    // A failure that the service reports is not asked again in either table: one request, and the
    // caller hears of it.
    expect(await outcomeAt('error')).toEqual(['failed', 1]);
    // For `setPageName`, with `times` 2, this expects `['done', 2]`: the second request succeeds
    // and the caller notices nothing. For `createPage`, with `times` 1, it expects `['failed',
    // 1]`.
    expect(await outcomeAt('lost')).toEqual([times > 1 ? 'done' : 'failed', times]);
  },
);
