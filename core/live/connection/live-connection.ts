import type * as pb from '#protocol';
import { type LiveEvents, PlimMessageEmitter } from '../dispatch/plim-message-emitter';

/** What the session talks through, whether the service is behind it or not. */
export abstract class LiveConnection {
  /** The socket that the native host can take over; there is none without the service. */
  readonly platformSocket?: WebSocket;
  protected emitter = new PlimMessageEmitter();

  /** Starts the delivery of events, once all listeners are there. */
  abstract setupSocket(): void;
  abstract send(message: pb.PlimMessage): void;
  abstract close(): void;

  on<Name extends keyof LiveEvents>(
    name: Name,
    listener: (...values: LiveEvents[Name]) => void,
  ): void {
    this.emitter.addListener(name, listener);
  }

  removeListener<Name extends keyof LiveEvents>(
    name: Name,
    listener: (...values: LiveEvents[Name]) => void,
  ): void {
    this.emitter.removeListener(name, listener);
  }

  removeAllListeners(): void {
    this.emitter = new PlimMessageEmitter();
  }
}
