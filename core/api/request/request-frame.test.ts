/*
 * Runs the client against a real HTTP server on this machine, so that headers, bodies and second
 * tries are seen as they arrive. A test queues its replies in `answers`, in the order in which the
 * requests will come, and then looks into `received`. Both are emptied before each test, while the
 * server is shared by them all.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '../../base/errors';
import { PlimApi } from '../plim-api';
import type { ApiOptions, ApiState } from './request-frame';

interface Received {
  request: string;
  headers: IncomingMessage['headers'];
  body: string;
}

/** Answers in turn: a status with a body, or nothing at all. */
type Answer = [status: number, body?: unknown] | 'silence';

let received: Received[] = [];
let answers: Answer[] = [];
const server = createServer(async (request, response) => {
  // The entry is made once the body is complete and before the reply is chosen, so that a request
  // met with silence is recorded too.
  const body = await text(request);
  received.push({ request: `${request.method} ${request.url}`, headers: request.headers, body });
  // With the queue used up, a request succeeds with an empty object.
  const answer = answers.shift() ?? [200, {}];
  if (answer === 'silence') return;
  const [status, content = {}] = answer;
  // Text goes out as it is, which allows a body that isn't JSON, such as `Forbidden`.
  response.writeHead(status).end(typeof content === 'string' ? content : JSON.stringify(content));
});

// Port 0 lets the system pick a free one. `client` reads it from the server, so it can be called
// only once this is done.
beforeAll(() => new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve)));
afterAll(() => {
  // `close` waits for open connections, and unanswered requests may have left some.
  server.closeAllConnections();
  server.close();
});
beforeEach(() => {
  received = [];
  answers = [];
  vi.spyOn(console, 'info').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

/**
 * The default state is a new object for each call, so no token or user passes from one test to the
 * next.
 */
function client(state: ApiState = {}, options: ApiOptions = {}): PlimApi {
  const { port } = server.address() as AddressInfo;
  const host = `127.0.0.1:${port}`;
  return new PlimApi(
    { name: 'test', restBaseUrl: `http://${host}/v1`, wsBaseUrl: `ws://${host}`, domain: '' },
    state,
    options,
  );
}

const requests = () => received.map(({ request }) => request);
/**
 * The client takes code 1008 as a sign that its CSRF token is out of date.
 */
const mismatch: Answer = [400, { error: 1008, message: 'old token' }];

test('queries carry a team, leave out what is empty and encode the rest', async () => {
  const api = client({ personalTeamId: 'plim.1' });
  // A page of 0 counts as empty, just like `e`, and the list is joined with a comma before it is
  // encoded. In the next request the query's own team wins, and without a query no team is added.
  await api.request({ path: '/a', query: { board_id: 'x y&z', page: 0, ids: ['b', 'c'], e: '' } });
  await api.request({ path: '/a', query: { team_id: 'team.2', ids: [] } });
  await api.request({ path: '/a' });
  expect(requests()).toEqual([
    'GET /v1/a?board_id=x%20y%26z&ids=b%2Cc&team_id=plim.1',
    'GET /v1/a?team_id=team.2',
    'GET /v1/a',
  ]);
});

test('a reply is read to its end also where only its status counts', async () => {
  // Taken before the stub is set, which would otherwise call itself.
  const { fetch } = globalThis;
  const replies: Response[] = [];
  vi.stubGlobal('fetch', async (...given: Parameters<typeof fetch>) => {
    replies.push(await fetch(...given));
    return replies.at(-1);
  });
  const api = client();
  await api.request({ method: 'PUT', path: '/a' });
  await api.uploadFileWithUrl({ url: `${api._config.restBaseUrl}/file`, blob: new Blob(['a']) });
  // `restoreAllMocks` doesn't undo stubbed globals.
  vi.unstubAllGlobals();
  expect(replies.map(({ bodyUsed }) => bodyUsed)).toEqual([true, true]);
});

test('forms skip what is empty and end with the team; JSON keeps it and gets no team', async () => {
  const api = client({ personalTeamId: 'plim.1', csrfToken: 'c', userAgent: 'plim/pad' });
  // A form drops both `share_type` and `absent`. JSON keeps the empty text and loses just the
  // undefined field.
  const body = { folder_name: 'Plans', share_type: '', team_id: 'team.2', absent: undefined };
  await api.request({ method: 'POST', path: '/f', body });
  await api.request({ method: 'POST', path: '/j', json: true, body });
  await api.request({ path: '/marked', json: true });

  const [form, json, marked] = received;
  // The fields stay a list, since `team_id` comes twice and its order counts: the team that was
  // asked for has to stand before the personal one.
  const fields = [...(form?.body.matchAll(/name="(.+)"\r\n\r\n(.*)\r/g) ?? [])];
  expect(fields.map(([, name, value]) => `${name}=${value}`)).toEqual([
    'folder_name=Plans',
    'team_id=team.2',
    'team_id=plim.1',
  ]);
  expect(form?.headers).toMatchObject({
    'content-type': expect.stringContaining('multipart/form-data; boundary'),
    'x-csrf-token': 'c',
    'user-agent': 'plim/pad',
    'content-language': 'en-us',
  });
  expect(json?.body).toBe('{"folder_name":"Plans","share_type":"","team_id":"team.2"}');
  expect(marked?.headers['content-type']).toBe('application/json');
  // The token is sent with changes, and this is a GET.
  expect(marked?.headers).not.toHaveProperty('x-csrf-token');
});

test('an old token is replaced and the request sent once more', async () => {
  const api = client({ csrfToken: 'old' });
  // Two replies for three requests: the refusal, the ping with the new token, and then the default
  // success for the second try.
  answers = [mismatch, [200, { csrf_token: 'new' }]];
  await api.renameFolder({ folderId: 'f/1', folderName: 'A' });
  expect(requests()).toEqual([
    'PUT /v1/folders/folder/f%2F1/name',
    'GET /v1/ping',
    'PUT /v1/folders/folder/f%2F1/name',
  ]);
  expect(received[2]).toMatchObject({
    body: '{"folder_name":"A"}',
    headers: { 'x-csrf-token': 'new' },
  });

  received = [];
  // This ping brings no token, so the second try must go without the header and not repeat the old
  // token.
  answers = [mismatch, [200, {}]];
  await api.starFolder({ folderId: 'f' });
  expect(received[2]?.headers).not.toHaveProperty('x-csrf-token');
});

// Whatever goes wrong after the first mismatch, the caller gets that first error. The number of
// replies is also the number of requests expected, which shows that there is no third try.
test.each<[string, Answer[]]>([
  ['a second mismatch', [mismatch, [200, { csrf_token: 'new' }], [400, { error: 1008 }]]],
  ['another refusal', [mismatch, [200, { csrf_token: 'new' }], [500]]],
  ['a failing ping', [mismatch, [500]]],
  ['a ping refused for its token', [mismatch, mismatch]],
  ['a ping that is never answered', [mismatch, 'silence']],
])('%s ends the request with its first refusal', async (_, given) => {
  // The server takes replies out of the array, so it gets a copy: the length of `given` is needed
  // below.
  answers = [...given];
  const api = client({}, { requestTimeout: 200 });
  const started = Date.now();
  await expect(api.starFolder({ folderId: 'f' })).rejects.toMatchObject({
    details: { status: 400, code: 1008, message: 'old token' },
  });
  expect(received).toHaveLength(given.length);
  // The 200 ms cover the first try, the ping and the second try together.
  expect(Date.now() - started).toBeLessThan(350);
});

test('a lost sign-in is reported once, and the error tells no secrets', async () => {
  const onNotAuthenticated = vi.fn();
  const api = client({ onNotAuthenticated });
  // Both replies are a 403, but only code 1003 means a lost sign-in. The plain text yields code 0
  // and is not reported, hence one call in all.
  answers = [
    [403, { error: 1003 }],
    [403, 'Forbidden'],
  ];
  const refused = await api.authUser({ accessToken: 'secret' }).catch((error: unknown) => error);
  expect(refused).toBeInstanceOf(ApiError);
  expect(refused).toMatchObject({ isNotAuthenticated: true });
  // The `$` makes sure that nothing follows the status, neither the body nor the token.
  expect(String(refused)).toMatch(/\[POST\] .*\/auth\/sessions failed with status: 403$/);

  await expect(api.me()).rejects.toMatchObject({ details: { status: 403, code: 0 } });
  expect(onNotAuthenticated).toHaveBeenCalledTimes(1);
});

test('whoever asked for a user who has left hears that the sign-in is lost', async () => {
  const onNotAuthenticated = vi.fn();
  const api = client({ personalTeamId: 'plim.1', onNotAuthenticated });
  // At once, and not when the next user may be there.
  answers = ['silence', 'silence'];
  // Both requests are under way before the sign-in ends. The second goes through a client with
  // other options, which must share the count of ended sign-ins.
  const asking = [api.listTeams(), api.withOptions({}).listTeams()];
  api.endSignIn();
  for (const asked of asking)
    await expect(asked).rejects.toMatchObject({ isNotAuthenticated: true });
  // The handler is for refusals by the service; here the callers learn of it from their errors.
  expect(onNotAuthenticated).not.toHaveBeenCalled();
  expect(api._state.personalTeamId).toBeUndefined();
  answers = [[200, { teams: [] }]];
  await expect(api.listTeams()).resolves.toEqual({ teams: [] });

  // A second try would be made as the next user.
  received = [];
  answers = [mismatch];
  // The sign-in ends while the new token is being fetched, just before the second try would go
  // out.
  vi.spyOn(api, 'ping').mockImplementation(async () => {
    api.endSignIn();
    return { csrf_token: 'new' };
  });
  await expect(api.renameFolder({ folderId: 'f', folderName: 'A' })).rejects.toMatchObject({
    isNotAuthenticated: true,
  });
  // The first try alone reached the server, as the ping was replaced.
  expect(received).toHaveLength(1);
});

test("the client's own time-out beats that of the operation", async () => {
  answers = ['silence'];
  const started = Date.now();
  const api = client().withOptions({ requestTimeout: 100 });
  // A request that was aborted isn't sent again, so the abort itself reaches the caller.
  await expect(api.registerIpadUser({ device_uuid: 'u', apple_token: 't' })).rejects.toMatchObject({
    name: 'AbortError',
  });
  expect(Date.now() - started).toBeLessThan(1000);
});

test('sign-in replies write the session, signing out ends it whatever the reply', async () => {
  const api = client({ csrfToken: 'known' });
  // The first reply names neither a user nor a CSRF token: the user becomes an empty text, and the
  // known token stays.
  answers = [[200, { session_key: 's', access_token: 'a' }], [500]];
  await expect(api.authUser({ accessToken: 'a' })).resolves.toMatchObject({
    user: { userId: '', userType: 'normal' },
  });
  expect(api._state).toMatchObject({ sessionId: 's', userId: '', csrfToken: 'known' });

  await expect(api.logout()).rejects.toBeInstanceOf(ApiError);
  // The session is gone although the service answered with 500.
  expect(api.sessionId).toBe('');
});
