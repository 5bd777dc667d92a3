/*
 * Leads each HTTP request to its answer. The listener settles origin and preflight first, lets
 * `faults` step in, and then passes the request to a drive or to `answer`, which finds the route,
 * checks the session, reads the body and runs the handler. Results go out through `send`; whatever
 * is thrown on the way ends in `refuse`.
 */
import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http';
import { FILE_LIMIT } from '#drawing';
import { keepSession } from '../actions/sign-in';
import type { Faults } from '../dev-tools/faults';
import { answerDrive, findDrive } from '../drives';
import type { Session } from '../records/accounts';
import type { World } from '../records/world';
import { parseFields, RECORD_LIMIT, readBytes } from './body';
import {
  allowOrigin,
  isPreflight,
  readSessionCookie,
  readUserAgent,
  sessionCookie,
} from './browser';
import { Fields } from './fields';
import { badRequest, ErrorCode, forbidden, notFound, notSignedIn, Refusal } from './refusal';
import { Reply } from './reply';
import type { Call, createRouter, Route } from './router';
import { UnheardAnswers } from './unheard-answers';

interface Parts {
  readonly world: World;
  readonly faults: Faults;
  readonly find: ReturnType<typeof createRouter>;
}

/** Takes a request from its first byte to its answer; a failure never ends the process. */
export function createListener({ world, faults, find }: Parts): RequestListener {
  // Shared by all requests of this listener, since a repeated request must find what an earlier
  // one left behind.
  const unheard = new UnheardAnswers();
  return async (request, response) => {
    try {
      // Comes first because it also sets the headers that let a page read the answer, refusals
      // included.
      if (!allowOrigin(request, response)) throw forbidden('other sites may not call the service');
      if (isPreflight(request)) {
        response.writeHead(204).end();
        return;
      }
      const url = readAddress(world, request);
      const drive = findDrive(url.pathname);
      const troubles = drive?.host.troubles;
      // True means that the fault has taken over this response, so nothing more may be written to
      // it here.
      if (faults.strike(request.method ?? '', url.pathname, response, troubles)) return;
      const result = drive
        ? await answerDrive(drive, { world, request, url })
        : await answer({ world, find, unheard }, request, response, url);
      send(response, result);
    } catch (error) {
      refuse(response, error);
    }
  };
}

/**
 * Requests usually carry just a path, which needs the service's origin as its base: `/v1/x?a=1`
 * becomes a full URL with path and query apart.
 */
export function readAddress({ origin }: World, { url = '/' }: IncomingMessage): URL {
  if (!URL.canParse(url, origin)) throw badRequest('the address cannot be read');
  return new URL(url, origin);
}

async function answer(
  { world, find, unheard }: Omit<Parts, 'faults'> & { unheard: UnheardAnswers },
  request: IncomingMessage,
  response: ServerResponse,
  url: URL,
): Promise<unknown> {
  const match = find(request.method ?? '', url.pathname);
  if (!match) throw notFound(`${request.method} ${url.pathname}`);
  const { route, at } = match;

  const userAgent = readUserAgent(request);
  const session = world.sessions.get(readSessionCookie(request));
  if (session) keepSession(session, userAgent);
  // Tested before the body is read, so that nobody can fill the memory without a session.
  if (route.access === 'signedIn') checkToken(session, request);

  const contentType = request.headers['content-type'] ?? '';
  // The route decides the limit, so it has to be found before the body is read. Longer bodies end
  // in a 413.
  const bytes = await readBytes(request, route.takesFile ? FILE_LIMIT : RECORD_LIMIT);
  const call: Call = {
    world,
    at,
    query: new Fields(url.searchParams),
    body: await parseFields(bytes, contentType),
    bytes,
    contentType,
    accept: request.headers.accept ?? '',
    userAgent,
    session,
    // Just sets a header, so a handler must call it before the answer is sent; `send` runs after
    // the handler is done.
    setSession: (opened) => response.setHeader('set-cookie', sessionCookie(opened)),
  };
  // Whoever signs in also needs the cookie that comes with the answer.
  if (route.access !== 'signedIn') return run(route, call);
  // The handler is passed as a callback so that it can be skipped: a repeat of a request whose
  // answer got lost receives the stored result instead.
  return unheard.answer(request, response, bytes, () => run(route, call));
}

/**
 * A GET needs a session alone; every other method must also send that session's token in
 * `x-csrf-token`. The two failures carry different codes, so the client can tell them apart.
 */
function checkToken(session: Session | undefined, request: IncomingMessage) {
  if (!session) throw notSignedIn();
  const changes = request.method !== 'GET';
  if (changes && request.headers['x-csrf-token'] !== session.csrfToken) {
    throw new Refusal(
      400,
      'the CSRF token is not the one of this session',
      ErrorCode.CSRF_MISMATCH,
    );
  }
}

function run(route: Route, call: Call): unknown {
  if (route.access === 'anyone') return route.handle(call);
  // A session may outlive its user; then the request counts as not signed in. The handler of a
  // signed-in route can therefore rely on both being there.
  const user = call.session && call.world.users.get(call.session.userId);
  if (!call.session || !user) throw notSignedIn();
  return route.handle({ ...call, session: call.session, user });
}

function send(response: ServerResponse, result: unknown) {
  if (result instanceof Reply) {
    response.writeHead(result.status, result.headers).end(result.body);
    return;
  }
  // A handler that returns nothing still yields a JSON record, the empty one.
  sendJson(response, 200, result ?? {});
}

export function refuse(response: ServerResponse, error: unknown) {
  // The client went away in the middle: there is nobody to tell.
  if (response.destroyed) return;
  // Only a `Refusal` shows its own words to the client. Any other error is logged here and goes
  // out as a plain 500.
  const refusal = error instanceof Refusal ? error : new Refusal(500, 'the service failed');
  if (refusal !== error) console.error('A request failed:', error);
  // The status is already on its way and can't be changed, so cutting the connection is what tells
  // the client that the answer is incomplete.
  if (response.headersSent) {
    response.destroy();
    return;
  }
  sendJson(response, refusal.status, { error: refusal.code, message: refusal.message });
}

function sendJson(response: ServerResponse, status: number, record: unknown) {
  response.writeHead(status, {
    'content-type': 'application/json; charset=utf-8',
    'cache-control': 'no-store',
  });
  response.end(JSON.stringify(record));
}
