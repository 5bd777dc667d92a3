import { gunzipSync } from 'fflate';
import * as pb from '#protocol';
import { note } from '../../../log';

/** The service cuts the connection of whoever sends more at once. */
const LARGEST_MESSAGE = 4 * 1024 * 1024;

interface LineListener {
  heard(message: pb.PlimMessage, line: Line): void;
  closed(line: Line): void;
}

/** The live socket of the script, on which the canvas listens and speaks beside it. */
export class Line {
  /** Who this user is to the service on this connection; nobody before the welcome. */
  guestId = '';
  /** Whether the application lets steps leave on it. */
  isOpen = false;
  readonly #socket: WebSocket;

  constructor(socket: WebSocket, listener: LineListener) {
    this.#socket = socket;
    // Blobs are read asynchronously, and a later frame could overtake an earlier one.
    socket.binaryType = 'arraybuffer';
    socket.addEventListener('message', ({ data }) => {
      const message = decode(data);
      if (!message) return;
      this.guestId = message.getGuestEvent()?.getWelcome()?.getGuestId() ?? this.guestId;
      listener.heard(message, this);
    });
    socket.addEventListener('close', () => listener.closed(this));
  }

  isOf(socket: WebSocket): boolean {
    return this.#socket === socket;
  }

  /** Says whether the event can be sent at all. What finds the socket closed is lost. */
  send(event: pb.ComposerEvent): boolean {
    const message = new pb.PlimMessage().setComposerEvent(event).serializeBinary();
    if (message.length > LARGEST_MESSAGE) return false;
    if (this.#socket.readyState === this.#socket.OPEN) this.#socket.send(message);
    return true;
  }
}

/** A frame that cannot be read costs no other one. */
function decode(data: unknown): pb.PlimMessage | undefined {
  if (!(data instanceof ArrayBuffer)) return undefined;
  const frame = new Uint8Array(data);
  const isCompressed = frame.length > 2 && frame[0] === 0x1f && frame[1] === 0x8b;
  try {
    return pb.PlimMessage.deserializeBinary(isCompressed ? gunzipSync(frame) : frame);
  } catch (error) {
    note('SocketModule')(error);
    return undefined;
  }
}
