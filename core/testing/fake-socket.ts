import type * as pb from '#protocol';

/** A socket whose other end is the test. */
export class FakeSocket {
  /** All since the last `forget`, in the order in which they were opened. */
  static readonly all: FakeSocket[] = [];
  readonly address: URL;
  readonly sent: Uint8Array[] = [];
  isClosed = false;
  binaryType = 'blob';
  onopen: (() => void) | null = null;
  onerror: ((event: Event) => void) | null = null;
  onclose: ((event: Event) => void) | null = null;
  onmessage: ((event: { data: unknown }) => void) | null = null;

  constructor(address: string) {
    this.address = new URL(address);
    FakeSocket.all.push(this);
  }

  static forget(): void {
    FakeSocket.all.length = 0;
  }

  static get last(): FakeSocket {
    const socket = FakeSocket.all.at(-1);
    if (!socket) throw new Error('No socket was opened.');
    return socket;
  }

  send(frame: Uint8Array): void {
    this.sent.push(frame);
  }

  close(): void {
    this.isClosed = true;
  }

  /** Ends the connection from the other side. */
  drop(): void {
    this.onclose?.(new Event('close'));
  }

  fail(): void {
    this.onerror?.(new Event('error'));
    this.drop();
  }

  deliver(message: pb.PlimMessage | Uint8Array): void {
    const bytes = message instanceof Uint8Array ? message : message.serializeBinary();
    this.onmessage?.({ data: Uint8Array.from(bytes).buffer });
  }
}
