import { setTimeout as wait } from 'node:timers/promises';
import { WebSocket } from 'ws';
import type { Random } from '#drawing/testing/random';
import * as pb from '#protocol';

/** What the network does to the accepted edits that come in: how often, from 0 to 1. */
export interface Faults {
  loss: number;
  repetition: number;
  /** Later ones overtake them. */
  disorder: number;
}

/** Milliseconds on the way. */
const LONGEST_WAY = 5;
const DETOUR = 40;

/** As much of a browser's socket as pages need, on a network that is not to be relied on. */
export class FaultySocket extends EventTarget {
  readonly OPEN = WebSocket.OPEN;
  binaryType = 'arraybuffer';
  readonly #socket: WebSocket;
  readonly #random: Random;
  readonly #faults: Faults;
  #incoming: Promise<unknown> = Promise.resolve();
  #outgoing: Promise<unknown> = Promise.resolve();

  constructor(address: string, random: Random, faults: Faults) {
    super();
    this.#random = random;
    this.#faults = faults;
    this.#socket = new WebSocket(address, 'chat');
    this.#socket.binaryType = 'arraybuffer';
    this.#socket.on('message', (frame: ArrayBuffer) => this.#receive(frame));
    this.#socket.on('close', () => this.dispatchEvent(new Event('close')));
  }

  get readyState(): number {
    return this.#socket.readyState;
  }

  send(frame: Uint8Array): void {
    this.#outgoing = this.#outgoing.then(async () => {
      await this.#travel();
      // What is under way when the connection is cut never arrives.
      if (this.readyState === this.OPEN) this.#socket.send(frame);
    });
  }

  cut(): void {
    this.#socket.terminate();
  }

  #receive(frame: ArrayBuffer) {
    const { loss, repetition, disorder } = isEdit(frame) ? this.#faults : NO_FAULTS;
    const times = this.#random.happens(loss) ? 0 : this.#random.happens(repetition) ? 2 : 1;
    for (let time = 0; time < times; time += 1) {
      if (this.#random.happens(disorder)) void wait(DETOUR).then(() => this.#deliver(frame));
      else
        this.#incoming = this.#incoming.then(() => this.#travel()).then(() => this.#deliver(frame));
    }
  }

  #deliver(frame: ArrayBuffer) {
    if (this.readyState !== this.OPEN) return;
    this.dispatchEvent(new MessageEvent('message', { data: frame }));
  }

  #travel() {
    return wait(this.#random.below(LONGEST_WAY));
  }
}

const NO_FAULTS: Faults = { loss: 0, repetition: 0, disorder: 0 };

const isEdit = (frame: ArrayBuffer) =>
  pb.PlimMessage.deserializeBinary(new Uint8Array(frame)).getComposerEvent()?.getAccepted() ??
  false;
