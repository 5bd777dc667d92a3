import { WebSocket } from 'ws';
import type { Outgoing } from './outgoing';

const MEGABYTE = 1024 * 1024;
/** Drawings are small; pictures are uploaded, not sent. */
export const LARGEST_MESSAGE = 4 * MEGABYTE;
/** What may wait for a client that reads too slowly, behind the message that it is just reading. */
const MOST_WAITING = 32 * MEGABYTE;
/** A few broken messages can be an accident. */
const BROKEN_MESSAGES_FORGIVEN = 10;

/** One client's socket, which is cut off before it can harm the others. */
export class Connection {
  readonly #socket: WebSocket;
  readonly #acceptsGzip: boolean;
  #brokenMessages = 0;
  #answered = true;
  /** The lengths of messages that it has not taken yet. */
  readonly #waiting: number[] = [];

  constructor(socket: WebSocket, acceptsGzip: boolean) {
    this.#socket = socket;
    this.#acceptsGzip = acceptsGzip;
    socket.on('pong', () => {
      this.#answered = true;
    });
  }

  send(message: Outgoing): void {
    if (this.#socket.readyState !== WebSocket.OPEN) return;
    const [current = 0] = this.#waiting;
    if (this.#socket.bufferedAmount - current > MOST_WAITING) {
      this.cut();
      return;
    }
    const bytes = this.#acceptsGzip ? message.compressed : message.plain;
    this.#waiting.push(bytes.length);
    this.#socket.send(bytes, () => this.#waiting.shift());
  }

  countBroken(): void {
    this.#brokenMessages += 1;
    if (this.#brokenMessages > BROKEN_MESSAGES_FORGIVEN) this.cut();
  }

  /** Asks the client for a sign of life, and gives up on it when it sent none since the last time. */
  check(): void {
    if (!this.#answered) {
      this.cut();
      return;
    }
    this.#answered = false;
    this.#socket.ping();
  }

  cut(): void {
    this.#socket.terminate();
  }
}
