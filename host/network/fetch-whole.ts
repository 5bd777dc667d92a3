interface Request extends RequestInit {
  readonly body?: Blob | FormData;
}

/** In bytes for each millisecond: pages don't see how far they have come with sending. */
const SLOWEST = 5;

/** Asking again would bring as much again. */
export class TooLarge extends Error {
  override name = 'TooLarge';
}

/**
 * Asks for something and reads all of it. It may take long, but fails after so many milliseconds
 * without a sign of life, where a page would wait without end, and when more comes than is allowed.
 */
export async function fetchWhole(
  url: string,
  request: Request,
  patience: number,
  limit = Number.POSITIVE_INFINITY,
): Promise<{ readonly reply: Response; readonly content: Blob }> {
  const silence = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const expect = (time: number) => {
    clearTimeout(timer);
    timer = setTimeout(() => silence.abort(new Error(`Nothing came for ${time} ms.`)), time);
  };
  expect(patience + bytesIn(request.body) / SLOWEST);
  try {
    const signals = [silence.signal, ...(request.signal ? [request.signal] : [])];
    const reply = await fetch(url, { ...request, signal: AbortSignal.any(signals) });
    expect(patience);
    let length = 0;
    const heard = new TransformStream<Uint8Array, Uint8Array>({
      transform(part, coming) {
        expect(patience);
        length += part.length;
        if (length <= limit) coming.enqueue(part);
        else coming.terminate();
      },
    });
    const { headers } = reply;
    const content = await new Response(reply.body?.pipeThrough(heard), { headers }).blob();
    if (length > limit) throw new TooLarge(`More than ${limit} bytes came.`);
    return { reply, content };
  } finally {
    clearTimeout(timer);
  }
}

function bytesIn(body: Request['body']): number {
  if (!body || body instanceof Blob) return body?.size ?? 0;
  // The toolkit's types, which know no iteration, replace those of the platform here.
  const parts = [...(body as unknown as Iterable<[string, unknown]>)];
  return parts.reduce((sum, [, part]) => sum + (part instanceof Blob ? part.size : 0), 0);
}
