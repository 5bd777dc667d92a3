/**
 * Node's fetch keeps no cookies. This one does, as devices do: whoever sends another user agent is
 * another device and has cookies of its own. Cookies that a request brings along stay as they are.
 */
export function cookieFetch(): typeof fetch {
  const send = fetch;
  const devices = new Map<string, Map<string, string>>();

  return async (input, init) => {
    const headers = new Headers(init?.headers);
    const device = headers.get('user-agent') ?? '';
    const cookies = devices.get(device) ?? new Map<string, string>();
    devices.set(device, cookies);

    if (cookies.size > 0 && !headers.has('cookie'))
      headers.set('cookie', [...cookies.values()].join('; '));
    const reply = await send(input, { ...init, headers });
    for (const cookie of reply.headers.getSetCookie()) {
      const [pair = ''] = cookie.split(';');
      cookies.set(pair.split('=')[0] ?? '', pair);
    }
    return reply;
  };
}
