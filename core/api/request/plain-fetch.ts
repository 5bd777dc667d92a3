import { makeApiError } from '../../base/errors';

/** For addresses that the service hands out: they take no headers, cookies or tokens of the session. */
export async function plainFetch(
  url: string,
  { method = 'GET', body }: { method?: 'GET' | 'PUT'; body?: Blob } = {},
): Promise<Response> {
  const reply = await fetch(url, { method, body });
  if (reply.ok) return reply;
  throw makeApiError({ method, url }, reply.status, await reply.text().catch(() => undefined));
}
