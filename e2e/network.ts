import type { BrowserContext, Route, WebSocketRoute } from 'playwright-core';
import type { SeededRandom } from '#core/testing/seeded-random';
import { servicePage } from './service.ts';

const everyRequest = `${servicePage}/**`;
const LONGEST_DELAY = 1000;

/** What became of the requests of a device. */
export interface Fate {
  readonly request: string;
  readonly at: number;
  /** The service never heard of it, its answer got lost, or it said no. */
  readonly outcome: 'unsent' | 'lost' | 'refused';
}

/** The network of one device, which can be slow, lose answers, or be cut off at any time. */
export class Network {
  /** All requests that didn't end well, the newest last. */
  readonly mishaps: Fate[] = [];
  readonly #context: BrowserContext;
  readonly #sockets = new Set<WebSocketRoute>();
  #isCut = false;
  #underWay = 0;

  private constructor(context: BrowserContext) {
    this.#context = context;
  }

  /** Must be there before the page that is to use it is opened. */
  static async of(context: BrowserContext): Promise<Network> {
    const network = new Network(context);
    await context.routeWebSocket(/\/connect/, (socket) => {
      if (network.#isCut) return void socket.close();
      socket.connectToServer();
      network.#sockets.add(socket);
    });
    return network;
  }

  get isIdle(): boolean {
    return this.#underWay === 0;
  }

  async cut(): Promise<void> {
    this.#isCut = true;
    await this.#context.route(everyRequest, this.#refuse);
    await Promise.all([...this.#sockets].map((socket) => socket.close()));
    this.#sockets.clear();
  }

  async restore(): Promise<void> {
    this.#isCut = false;
    await this.#context.unroute(everyRequest, this.#refuse);
  }

  /** From now on answers take up to a second, and some of them get lost. */
  async unsettle(random: SeededRandom, loss: number): Promise<void> {
    await this.#context.route(everyRequest, async (route) => {
      if (!['fetch', 'xhr'].includes(route.request().resourceType())) return route.fallback();
      this.#underWay += 1;
      const [pause, isLost] = [random.below(LONGEST_DELAY), random.isLucky(loss)];
      // The page may be left meanwhile, and its requests with it.
      await this.#answer(route, pause, isLost).catch(() => {});
      this.#underWay -= 1;
    });
  }

  /** Answers come at once again; those on their way still take their time. */
  async calm(): Promise<void> {
    await this.#context.unroute(everyRequest);
    if (this.#isCut) await this.restore();
  }

  readonly #refuse = async (route: Route) => {
    this.#note(route, 'unsent');
    await route.abort('internetdisconnected');
  };

  async #answer(route: Route, pause: number, isLost: boolean): Promise<void> {
    const response = await route.fetch();
    await new Promise((resolve) => setTimeout(resolve, pause));
    if (isLost || this.#isCut) {
      this.#note(route, 'lost');
      return route.abort('connectionreset');
    }
    if (!response.ok()) this.#note(route, 'refused');
    await route.fulfill({ response });
  }

  #note(route: Route, outcome: Fate['outcome']): void {
    const request = `${route.request().method()} ${new URL(route.request().url()).pathname}`;
    this.mishaps.push({ request, at: Date.now(), outcome });
  }
}
