import { delay } from '../base/async/delay';
import type { SeededRandom } from './seeded-random';
import { WebSocket } from './web-socket';

const LONGEST_DELAY = 150;
const LOSS = 0.07;

/** Delays what goes through it, loses requests and replies, and breaks connections, until it is calm. */
export class UnsteadyNetwork {
  /** Without it, the network is calm. */
  random?: SeededRandom;
  private readonly mustArrive: RegExp;
  private underWay = 0;
  private readonly sockets = new Set<WebSocket>();

  /** The replies to requests for such addresses can get lost, but not they themselves. */
  constructor(mustArrive: RegExp) {
    this.mustArrive = mustArrive;
  }

  get isIdle(): boolean {
    return this.underWay === 0;
  }

  /** Lets requests of a platform's `fetch` through. */
  fetchBy =
    (send: typeof fetch): typeof fetch =>
    async (...request) => {
      this.underWay += 1;
      try {
        await this.hinder(this.mustArrive.test(String(request[0])) ? undefined : 'request');
        const reply = await send(...request);
        await this.hinder('reply');
        return reply;
      } finally {
        this.underWay -= 1;
      }
    };

  /** The platform's sockets. */
  readonly socketClass = (({ sockets }) =>
    class extends WebSocket {
      constructor(address: string, protocols?: string[]) {
        super(address, protocols);
        sockets.add(this);
        this.once('close', () => sockets.delete(this));
      }
    })(this);

  /** Something happens to one of the live connections. */
  disturb(random: SeededRandom): void {
    const socket = random.pick([...this.sockets]);
    if (random.isLucky(0.5)) {
      socket?.terminate();
    } else {
      socket?.pause();
      setTimeout(() => socket?.resume(), random.below(3 * LONGEST_DELAY));
    }
  }

  private async hinder(what?: string): Promise<void> {
    const { random } = this;
    if (!random) return;
    const isLost = random.isLucky(LOSS);
    await delay(random.below(LONGEST_DELAY));
    if (isLost && what) throw new TypeError(`The ${what} was lost.`);
  }
}
