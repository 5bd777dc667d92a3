import { gunzipSync } from 'fflate';
import * as pb from '#protocol';
import { readBlobAsUint8Array } from '../../base/files/read-blob';
import { Log } from '../../base/logging/log';
import { LiveConnection } from './live-connection';

/** One socket to the service. Each frame is one message; the service may send it gzip-compressed. */
export class SocketConnection extends LiveConnection {
  override readonly platformSocket: WebSocket;

  constructor(socket: WebSocket) {
    super();
    // Blobs are read asynchronously, and a later frame could overtake an earlier one.
    socket.binaryType = 'arraybuffer';
    this.platformSocket = socket;
  }

  get readyState(): number {
    return this.platformSocket.readyState;
  }

  setupSocket(): void {
    this.platformSocket.onclose = (event) => this.emitter.emit('close', event);
    this.platformSocket.onerror = (event) => this.emitter.emit('ws_error', event);
    this.platformSocket.onmessage = ({ data }) => this.receive(data);
  }

  close(): void {
    this.platformSocket.close();
  }

  send(message: pb.PlimMessage): void {
    if (message.getComposerEvent()?.getMessageId() === 0) {
      throw new Error(
        'Cannot send composer event without id. Use "makePlimMessage" to create message.',
      );
    }
    // One that is closing refuses, and what failed to be told must not fail with it.
    const { readyState, OPEN } = this.platformSocket;
    if (readyState === OPEN) this.platformSocket.send(message.serializeBinary());
  }

  /** A frame that nobody can read, or whose handling fails, must not cost the connection. */
  private async receive(data: ArrayBuffer | Blob | string): Promise<void> {
    try {
      if (typeof data === 'string') throw new Error('A message is never sent as text.');
      const frame = data instanceof Blob ? await readBlobAsUint8Array(data) : new Uint8Array(data);
      this.emitter.emitPlimMessage(pb.PlimMessage.deserializeBinary(inflate(frame)));
    } catch (error) {
      Log.errorNR('parse proto message error: ', error);
    }
  }
}

function inflate(frame: Uint8Array): Uint8Array {
  const isCompressed = frame.length > 2 && frame[0] === 0x1f && frame[1] === 0x8b;
  if (!isCompressed) return frame;
  const message = gunzipSync(frame);
  Log.debug(`Inflated message from ${frame.length} bytes to ${message.length} bytes.`);
  return message;
}
