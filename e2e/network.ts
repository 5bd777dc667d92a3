import type { BrowserContext, WebSocketRoute } from 'playwright-core';
import { servicePage } from './service.ts';

/** The network of one device, which can be cut off at any time. */
export class Network {
  readonly #context: BrowserContext;
  readonly #sockets = new Set<WebSocketRoute>();
  #isCut = false;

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

  async cut(): Promise<void> {
    this.#isCut = true;
    await this.#context.route(`${servicePage}/**`, (route) => route.abort('internetdisconnected'));
    await Promise.all([...this.#sockets].map((socket) => socket.close()));
    this.#sockets.clear();
  }

  async restore(): Promise<void> {
    this.#isCut = false;
    await this.#context.unroute(`${servicePage}/**`);
  }
}
