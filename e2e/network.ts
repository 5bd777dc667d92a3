import type { BrowserContext, Request, Route, WebSocket, WebSocketRoute } from 'playwright-core';
import type { SeededRandom } from '#core/testing/seeded-random';
import { servicePage } from './service.ts';

const everyRequest = `${servicePage}/**`;
const LONGEST_DELAY = 1000;
/** Of requests whose page was left meanwhile, nobody hears the end. */
const LONGEST_ANSWER = 5000;
/** What was sent and given up is heard of here with some delay, and not always with the same. */
const INACCURACY = 500;

/** What became of the requests of a device. */
export interface Fate {
  readonly request: string;
  readonly at: number;
  /** The service never heard of it, its answer got lost, or it said no. */
  readonly outcome: 'unsent' | 'lost' | 'refused';
}

/** By the application, and not by the page that it runs in. */
const isAsked = (request: Request) => ['fetch', 'xhr'].includes(request.resourceType());

/** The network of one device, which can be slow, lose answers, or be cut off at any time. */
export class Network {
  /** All requests that didn't end well, the newest last. */
  readonly mishaps: Fate[] = [];
  readonly #context: BrowserContext;
  readonly #sockets = new Set<WebSocketRoute>();
  /** When each of them was sent. */
  readonly #underWay = new Map<Request, number>();
  /** The last one of the page. */
  #session?: WebSocket;
  #isCut = false;
  #lastEnd = 0;

  private constructor(context: BrowserContext) {
    this.#context = context;
  }

  /** Must be there before the page that is to use it is opened. */
  static async of(context: BrowserContext): Promise<Network> {
    const network = new Network(context);
    context.on('request', (request) => {
      if (isAsked(request)) network.#underWay.set(request, Date.now());
    });
    context.on('requestfinished', network.#end);
    context.on('requestfailed', (request) => {
      const since = network.#underWay.get(request) ?? Date.now();
      // Whoever has waited for so long has given up.
      if (Date.now() - since > LONGEST_ANSWER - INACCURACY) network.#note(request, 'lost');
      network.#end(request);
    });
    for (const page of context.pages()) {
      page.on('websocket', (socket) => {
        network.#session = socket;
      });
    }
    await context.routeWebSocket(/\/connect/, (socket) => {
      if (network.#isCut) return void socket.close();
      socket.connectToServer();
      network.#sockets.add(socket);
    });
    return network;
  }

  /** For how long the device has asked for nothing, in milliseconds. */
  get silence(): number {
    const now = Date.now();
    const isWaiting = [...this.#underWay.values()].some((since) => now - since < LONGEST_ANSWER);
    return isWaiting ? 0 : now - this.#lastEnd;
  }

  /** Whether the device hears what others do. After a hole in the network it may take its time to notice. */
  get isLive(): boolean {
    return this.#session?.isClosed() === false;
  }

  async cut(): Promise<void> {
    this.#isCut = true;
    // The device may know of it without a request.
    this.mishaps.push({ request: 'all', at: Date.now(), outcome: 'unsent' });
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
      if (!isAsked(route.request())) return route.fallback();
      const [pause, isLost] = [random.below(LONGEST_DELAY), random.isLucky(loss)];
      // The page may be left meanwhile, and its requests with it.
      await this.#answer(route, pause, isLost).catch(() => {});
    });
  }

  /** Answers come at once again; those on their way still take their time. */
  async calm(): Promise<void> {
    // What nobody waits for would be sent to the service once more.
    await this.#context.unrouteAll({ behavior: 'wait' });
    this.#isCut = false;
  }

  readonly #end = (request: Request) => {
    if (this.#underWay.delete(request)) this.#lastEnd = Date.now();
  };

  readonly #refuse = async (route: Route) => {
    this.#note(route.request(), 'unsent');
    await route.abort('internetdisconnected');
  };

  async #answer(route: Route, pause: number, isLost: boolean): Promise<void> {
    // On a busy machine the service may close a connection that is just being used again.
    const response = await route.fetch().catch(() => undefined);
    await new Promise((resolve) => setTimeout(resolve, pause));
    if (!response || isLost || this.#isCut) {
      await route.abort('connectionreset');
      return this.#note(route.request(), 'lost');
    }
    if (!response.ok()) this.#note(route.request(), 'refused');
    await route.fulfill({ response });
  }

  #note(request: Request, outcome: Fate['outcome']): void {
    const name = `${request.method()} ${new URL(request.url()).pathname}`;
    this.mishaps.push({ request: name, at: Date.now(), outcome });
  }
}
