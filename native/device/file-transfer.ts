import { eventSource, nativeModule } from '../lookup';
import { FileBlob } from './file-blob';
import { fileSystem, temporaryPath } from './file-system';

export interface FileReference {
  readonly path: string;
}

export interface FormPart {
  readonly name: string;
  readonly data: string | FileReference;
  readonly type?: string;
  readonly filename?: string;
}

export interface TransferRequest {
  readonly method: string;
  readonly url: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: FileReference | readonly FormPart[];
  /** Where the body of the reply goes, in place of a file that is there. */
  readonly path?: string;
}

export interface TransferInfo {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly respType: 'json' | 'text' | 'blob';
}

/** The body is text, or a file when the request asked for one or the reply is no text. */
export type TransferReply = TransferInfo & ({ readonly text: string } | FileReference);

/** Requests whose bodies stream from and to files. */
export interface FileTransfer {
  /** Completes with any status; fails only when there is no reply. `id` names it in the events. */
  send(id: string, request: TransferRequest): Promise<TransferReply>;
}

export interface TransferEvents {
  fileTransferProgress: {
    readonly id: string;
    readonly direction: 'upload' | 'download';
    readonly bytes: number;
    readonly total: number;
  };
}

export interface TransferProgress {
  onUpload?(bytes: number, total: number): void;
  onDownload?(bytes: number, total: number): void;
}

const fileTransfer = nativeModule('FileTransfer');
const transferEvents = eventSource<TransferEvents>('FileTransfer');

let transfers = 0;

export async function transfer(
  request: TransferRequest,
  progress: TransferProgress = {},
): Promise<TransferResponse> {
  transfers += 1;
  const id = `${transfers}`;
  const subscription = transferEvents.addListener('fileTransferProgress', (event) => {
    if (event.id !== id) return;
    const report = event.direction === 'upload' ? progress.onUpload : progress.onDownload;
    report?.(event.bytes, event.total);
  });
  try {
    return new TransferResponse(await fileTransfer.send(id, request));
  } finally {
    subscription.remove();
  }
}

export class TransferResponse {
  readonly #reply: TransferReply;

  constructor(reply: TransferReply) {
    this.#reply = reply;
  }

  info(): TransferInfo {
    const { status, headers, respType } = this.#reply;
    return { status, headers, respType };
  }

  async text(): Promise<string> {
    return 'text' in this.#reply ? this.#reply.text : fileSystem.readText(this.#reply.path);
  }

  async json(): Promise<unknown> {
    return JSON.parse(await this.text());
  }

  async blob(): Promise<FileBlob> {
    const type = this.#reply.headers['content-type'];
    if ('path' in this.#reply) return FileBlob.open(this.#reply.path, type);
    const path = temporaryPath();
    await fileSystem.writeText(path, this.#reply.text);
    return FileBlob.open(path, type);
  }

  /** The file that holds the body; none when the reply came as text. */
  path(): string | undefined {
    return 'path' in this.#reply ? this.#reply.path : undefined;
  }
}
