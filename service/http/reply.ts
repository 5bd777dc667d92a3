/** An answer that is not a JSON record: a page, a picture, a file or a redirect. */
export class Reply {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string | Uint8Array;

  constructor(status: number, headers: Record<string, string>, body: string | Uint8Array = '') {
    this.status = status;
    this.headers = headers;
    this.body = body;
  }
}

export const page = (html: string, status = 200) =>
  new Reply(status, { 'content-type': 'text/html; charset=utf-8' }, html);

export const redirect = (location: string) => new Reply(302, { location });

/**
 * Bytes that a user may have uploaded: the browser must neither guess another type
 * nor run a script in them.
 */
export const file = (type: string, body: string | Uint8Array) =>
  new Reply(
    200,
    {
      'content-type': type,
      'x-content-type-options': 'nosniff',
      'content-security-policy':
        "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox",
    },
    body,
  );

export const picture = (svg: string) => file('image/svg+xml', svg);
