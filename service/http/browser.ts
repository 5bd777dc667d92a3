import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Session } from '../records/accounts';

const COOKIE = 'plim_session';
const LOOPBACK = new Set(['localhost', '127.0.0.1', '[::1]']);

function isLoopback(origin: string): boolean {
  return URL.canParse(origin) && LOOPBACK.has(new URL(origin).hostname);
}

/**
 * The client's page is served from another port of this machine; says no to every other site.
 * Requests that no page made carry no origin.
 */
export function allowOrigin(request: IncomingMessage, response: ServerResponse): boolean {
  response.setHeader('vary', 'origin');
  const { origin } = request.headers;
  if (origin === undefined) return true;
  if (!isLoopback(origin)) return false;
  response.setHeader('access-control-allow-origin', origin);
  response.setHeader('access-control-allow-credentials', 'true');
  response.setHeader('access-control-max-age', '600');
  response.setHeader('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE, OPTIONS');
  response.setHeader(
    'access-control-expose-headers',
    'Location, Range, Retry-After, Dropbox-API-Result',
  );
  const wanted = request.headers['access-control-request-headers'];
  if (wanted) response.setHeader('access-control-allow-headers', wanted);
  return true;
}

/** A browser's question whether it may send a request; a drive has others of that method. */
export const isPreflight = ({ method, headers }: IncomingMessage) =>
  method === 'OPTIONS' && headers['access-control-request-method'] !== undefined;

/** Cookies know no ports, so the page's requests count as the same site. */
export const sessionCookie = (session: Session) =>
  `${COOKIE}=${session.id}; Path=/; HttpOnly; SameSite=Lax`;

export function readSessionCookie(request: IncomingMessage): string {
  for (const pair of (request.headers.cookie ?? '').split(';')) {
    const [name, value] = pair.trim().split('=');
    if (name === COOKIE) return value ?? '';
  }
  return '';
}

/** Pages cannot set the header of that name, and say in another one what they are. */
export const readUserAgent = ({ headers }: IncomingMessage): string =>
  String(headers['x-user-agent'] ?? headers['user-agent'] ?? '');
