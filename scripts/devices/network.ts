/*
 * Serves requests, sockets and blobs with `fetch` and the `ws` library. One call of
 * `networkModules` makes one set of maps, which the modules that it returns share: a reply kept as
 * a blob is found by its id when the file reader or a later request asks for it. What happens to
 * requests and sockets is not returned but goes out through `emit`, marked with the number of the
 * request or socket.
 */
import { randomUUID } from 'node:crypto';
import { WebSocket } from 'ws';

type Emit = (event: string, payload: unknown) => void;

interface BlobData {
  readonly blobId: string;
  readonly offset: number;
  readonly size: number;
}

interface RequestBody {
  readonly string?: string;
  readonly blob?: BlobData;
  readonly formData?: readonly { readonly fieldName: string; readonly string?: string }[];
}

interface NetworkRequest {
  readonly method: string;
  readonly url: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly data: RequestBody;
  readonly responseType: string;
}

/** The toolkit's own requests, sockets and blobs, as its native side has them. */
export function networkModules(emit: Emit): Record<string, object> {
  const blobs = new Map<string, Buffer>();
  const cookies = new Map<string, string>();
  const running = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();
  let requests = 0;

  // An unknown or released id gives no bytes rather than an error. `subarray` shares its memory
  // with the kept buffer and stops at its end: offset 4 and size 10 on 8 bytes give the last 4.
  const bytesOf = ({ blobId, offset, size }: BlobData) =>
    (blobs.get(blobId) ?? Buffer.alloc(0)).subarray(offset, offset + size);
  const keep = (bytes: Buffer) => {
    const blobId = randomUUID();
    blobs.set(blobId, bytes);
    return { blobId, offset: 0, size: bytes.length };
  };

  // A blob wins over form data, and form data over text. With none of them the result is
  // undefined, and the request goes out without a body.
  function bodyOf({ string, blob, formData }: RequestBody) {
    if (blob) return new Uint8Array(bytesOf(blob));
    if (!formData) return string;
    const form = new FormData();
    for (const part of formData) form.append(part.fieldName, part.string ?? '');
    return form;
  }

  async function run(id: number, request: NetworkRequest) {
    const { method, url, data, responseType } = request;
    const abort = new AbortController();
    running.set(id, abort);
    try {
      const headers = new Headers(request.headers);
      headers.set('cookie', [...cookies.values()].join('; '));
      // `fetch` has to write this header itself, since it names the boundary that `fetch` chooses
      // between the parts of the form.
      if (data.formData) headers.delete('content-type');
      // `fetch` throws on a GET that has a body, so whatever came along is dropped.
      const body = method === 'GET' ? undefined : bodyOf(data);
      const reply = await fetch(url, { method, headers, body, signal: abort.signal });
      for (const cookie of reply.headers.getSetCookie()) {
        // Of `sid=abc; Path=/` the pair `sid=abc` is kept under the key `sid`, where a later
        // cookie of that name replaces it.
        const [pair = ''] = cookie.split(';');
        cookies.set(pair.split('=', 1)[0] ?? '', pair);
      }
      // The whole body is read before the first event, so a connection that breaks halfway is told
      // as a failure alone, with no status before it.
      const bytes = Buffer.from(await reply.arrayBuffer());
      emit('didReceiveNetworkResponse', [
        id,
        reply.status,
        Object.fromEntries(reply.headers),
        reply.url,
      ]);
      const isBlob = responseType === 'blob';
      const isText = responseType === 'text';
      // A blob stays here and just its id and size go out; text is sent as UTF-8, and any other
      // type as base64.
      const content = isBlob ? keep(bytes) : bytes.toString(isText ? 'utf8' : 'base64');
      emit('didReceiveNetworkData', [id, content]);
      emit('didCompleteNetworkResponse', [id, null, false]);
    } catch (error) {
      // An aborted request ends here too, because `fetch` and the reading of the body reject on
      // abort.
      emit('didCompleteNetworkResponse', [id, String(error), false]);
    } finally {
      running.delete(id);
    }
  }

  return {
    Networking: {
      /** One platform passes a record and is told the number, the other one a list that begins with it. */
      sendRequest(...given: readonly unknown[]) {
        if (typeof given[0] === 'object') {
          const [request, answer] = given as [NetworkRequest, (id: number) => void];
          requests += 1;
          // The number is told before the start: `run` works synchronously up to its first
          // `await`, and a malformed header would make it emit a failure for a number that the
          // script has not heard of.
          answer(requests);
          void run(requests, request);
          return;
        }
        const [method, url, id, headers, data, responseType] = given as [
          string,
          string,
          number,
          [string, string][],
          RequestBody,
          string,
        ];
        void run(id, { method, url, headers: Object.fromEntries(headers), data, responseType });
      },
      // A request that is over has left `running`, so a late abort does nothing.
      abortRequest: (id: number) => running.get(id)?.abort(),
      clearCookies: (answer: (isDone: boolean) => void) => answer(true),
      addListener() {},
      removeListeners() {},
    },

    WebSocketModule: {
      connect(url: string, protocols: string[] | null, _options: unknown, id: number) {
        const socket = new WebSocket(url, protocols ?? []);
        sockets.set(id, socket);
        socket.on('open', () => emit('websocketOpen', { id, protocol: socket.protocol }));
        socket.on('message', (data: Buffer) =>
          emit('websocketMessage', { id, type: 'binary', data: data.toString('base64') }),
        );
        socket.on('error', ({ message }) => emit('websocketFailed', { id, message }));
        socket.on('close', (code, reason) =>
          emit('websocketClosed', { id, code, reason: String(reason) }),
        );
      },
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      sendBinary: (text: string, id: number) => sockets.get(id)?.send(Buffer.from(text, 'base64')),
      ping: (id: number) => sockets.get(id)?.ping(),
      close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
      addListener() {},
      removeListeners() {},
    },

    BlobModule: {
      getConstants: () => ({ BLOB_URI_SCHEME: 'blob', BLOB_URI_HOST: null }),
      addNetworkingHandler() {},
      addWebSocketHandler() {},
      removeWebSocketHandler() {},
      createFromParts(parts: { readonly type: string; readonly data: unknown }[], blobId: string) {
        // Strings become UTF-8 bytes. The other parts are slices of blobs kept earlier, and one
        // that has been released adds nothing.
        const bytes = parts.map(({ type, data }) =>
          type === 'string' ? Buffer.from(String(data)) : bytesOf(data as BlobData),
        );
        blobs.set(blobId, Buffer.concat(bytes));
      },
      release: (blobId: string) => void blobs.delete(blobId),
    },
    FileReaderModule: {
      readAsText: async (blob: BlobData) => bytesOf(blob).toString(),
      readAsDataURL: async (blob: BlobData) =>
        `data:application/octet-stream;base64,${bytesOf(blob).toString('base64')}`,
    },
  };
}
