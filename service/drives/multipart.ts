export interface Part {
  readonly headers: string;
  readonly body: Buffer;
}

const LINE = '\r\n';

/** The parts of a body of several parts, whatever the kind of their union is. */
export function readParts(body: Buffer, contentType = ''): Part[] {
  const boundary = contentType.match(/^multipart\/.*\bboundary="?([^";]+)/)?.[1];
  if (!boundary) return [];
  const parts: Part[] = [];
  let start = body.indexOf(`--${boundary}`);
  for (;;) {
    start += `--${boundary}${LINE}`.length;
    const head = body.indexOf(LINE + LINE, start);
    const end = body.indexOf(`${LINE}--${boundary}`, head);
    if (head < 0 || end < 0) return parts;
    parts.push({
      headers: body.toString('utf8', start, head),
      body: body.subarray(head + 2 * LINE.length, end),
    });
    start = end + LINE.length;
  }
}
