/*
 * Tests `PlimApi` against a running service. The first test follows two people through the life of
 * one board; the second makes the service fail in four ways and calls nearly every operation each
 * time. Both share one service, so a fault set for one round must be lifted before the next.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { configOf } from '../testing/service-client';
import { type OperationName, operationNames } from './operations';
import { PlimApi } from './plim-api';

let service: RunningService;
beforeAll(async () => {
  // Port 0 asks the system for a free port, so the address has to be read from `service`.
  service = await startService({ port: 0, quiet: true });
  // Replaces the global `fetch`, which the tests' own requests to the service use too.
  vi.stubGlobal('fetch', cookieFetch());
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.close();
});

/** A person with a device of their own. */
const deviceOf = (userAgent: string) => new PlimApi(configOf(service), { userAgent }, {});

/**
 * Signs in by mail, in an order that matters: the request yields a check code, which is not valid
 * until the mailed link has been posted. Only then does the same code give the access token that
 * `authUser` needs.
 */
async function signIn(device: PlimApi, email: string) {
  const { checkCode } = await device.requestLoginWithEmail({ email });
  expect(await device.checkEmailLoginStatus({ checkCode })).toMatchObject({ validated: false });

  // Mail is picked by its recipient, and `find` takes the first match, so each person here has a
  // different address.
  const { mails } = await (await fetch(`${service.url}/dev-tools/mails`)).json();
  await fetch(mails.find(({ to }: { to: string }) => to === email).link, { method: 'POST' });

  const { accessToken = '' } = await device.checkEmailLoginStatus({ checkCode });
  const { user } = await device.authUser({ accessToken });
  const { teams } = await device.listTeams();
  device.setState({ personalTeamId: teams[0]?.teamId });
  return user;
}

test('a board is made, shared, joined by code, commented on and withdrawn', async () => {
  const ada = deviceOf('plim/pad (ada)');
  const ben = deviceOf('plim/mobile (ben)');
  await signIn(ada, 'ada@example.org');
  const { userId } = await signIn(ben, 'ben@example.org');

  const folder = await ada.createFolder({ folderName: 'Plans & sketches' });
  const { boardId } = await ada.createBoard({ folderId: folder.channelId, boardName: 'Garden' });
  const { boards } = await ada.listFolderBoards({ folderId: folder.channelId });
  expect(boards).toMatchObject([{ boardId, boardName: 'Garden', isOwner: true }]);
  // Ben is signed in but has no share in the board yet, so the refusal is about permission.
  await expect(ben.listPages({ boardId })).rejects.toMatchObject({ details: { status: 403 } });

  const boardIds = [boardId];
  await ada.grantUsersBoards({ boardIds, userIds: [userId], permission: 'write' });
  const code = await ada.getWorkspaceBoardShareCode(boardId);
  // The `write` in this answer is what Ada granted above, and `isOwner` stays false for Ben.
  expect(await ben.openBoardByCodeWithoutRelation(code)).toMatchObject({
    board: { boardId, isOwner: false, sharedPermission: 'write' },
  });

  const { pages } = await ben.listPages({ boardId });
  const page = { boardId, pageId: pages[0]?.pageId ?? '' };
  const { thread } = await ben.addAnnotationThread({
    ...page,
    body: { message: 'Where do the trees go?', x: 10, y: 20 },
  });
  const { comment } = await ada.addThreadComment({
    ...page,
    threadId: thread.thread_id,
    body: { message: 'To the north.' },
  });
  expect(comment).toMatchObject({ thread_id: thread.thread_id, message: 'To the north.' });

  // Withdrawal must undo the grant in full: one user is left, listing pages is refused as at
  // first, and a query by ids leaves the board out instead of failing.
  await ada.removeBoardMember({ boardIds, userIds: [userId] });
  expect((await ada.listBoardUsers({ boardId })).users).toHaveLength(1);
  await expect(ben.listPages({ boardId })).rejects.toMatchObject({ details: { status: 403 } });
  expect(await ben.getBoardByIds({ boardIds })).toEqual({ boards: [] });
});

/** Enough for every operation, whatever it takes. */
const anything = {
  body: {},
  boardId: 'b',
  boardIds: ['b'],
  blob: new Blob(['x']),
  brushSets: [],
  emails: ['ada@example.org'],
  folderIds: ['f'],
  pageIds: ['p'],
  rect: {},
  shareType: 'private',
  userIds: ['u'],
};
/** These reach no server, report failures in their answer, or wait as long as a file takes. */
const others: OperationName[] = [
  'connectWebSocket',
  'loginFromWechatMini',
  'shareFolderToUsers',
  'uploadFileWithUrl',
];

/**
 * Sets a fault for the paths under `/v1/`, calls the operations all at once and returns each
 * distinct outcome once. A single entry therefore means that all of them failed alike.
 */
async function failuresOfAll(fault: 'error' | 'cut' | 'text' | 'silent') {
  await devTool(service, 'faults', { kind: fault, path: '/v1/*' });
  const state = { userId: 'me', csrfToken: 'c', personalTeamId: 'plim.1' };
  // A silent service never answers, so only a time limit ends the call; 200 keeps that round
  // short. The state is set on the client that `withOptions` returns, the same one that is checked
  // at the end.
  const api = deviceOf('plim/pad').withOptions(fault === 'silent' ? { requestTimeout: 200 } : {});
  api.setState(state);
  const outcomes = await Promise.all(
    operationNames
      .filter((name) => !others.includes(name))
      .map(async (name) => {
        // The cast lets one argument serve operations of different types. Each is called without
        // its object, so an operation must not depend on `this` at the call. The pattern then cuts
        // what differs between messages: `[x] y failed with status: 500` becomes `request failed
        // with status: 500`.
        const operation = api[name] as (argument: unknown) => Promise<unknown>;
        return operation(anything).then(
          () => 'answered',
          (error: Error) => error.message.replace(/^\[.*\] .*(?= failed)/, 'request'),
        );
      }),
  );
  await fetch(`${service.url}/dev-tools/faults`, { method: 'DELETE' });
  // Failed answers must not have changed the session that the client holds.
  expect(api._state).toMatchObject(state);
  return [...new Set(outcomes)];
}

test('every operation tells how the service fails, in time, and keeps nothing of it', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The rounds run one after another because the fault applies to the whole service.
  expect(await failuresOfAll('error')).toEqual(['request failed with status: 500']);
  expect(await failuresOfAll('cut')).toEqual(['fetch failed']);
  expect(await failuresOfAll('silent')).toEqual(['This operation was aborted']);
  // Two outcomes are expected here, and sorting makes their order independent of which operation
  // comes first.
  expect((await failuresOfAll('text')).sort()).toEqual([
    expect.stringContaining('is not valid JSON'),
    // Only the status counts for these.
    'answered',
  ]);
});
