/** Says what `User-Agent` does, which browsers keep to themselves. */
const HEADER = 'X-User-Agent';

/** Lets the service hear how the application names its device. */
export function withDeviceName(send: typeof fetch): typeof fetch {
  return (input, init) => {
    const headers = new Headers(init?.headers);
    const name = headers.get('User-Agent');
    if (!name) return send(input, init);
    headers.set(HEADER, name);
    return send(input, { ...init, headers });
  };
}
