import { newNumber } from '../identifiers';

/** The windows in which the application runs on this device. All share what the device keeps. */
export interface Windows {
  /** The name of this one. */
  readonly own: string;
  /** Does something that only one window may do at a time, and tells which of them are open. */
  inTurn<Result>(work: (open: ReadonlySet<string>) => Promise<Result>): Promise<Result>;
}

const TURN = 'canvas windows';

/** Each window holds a lock of its name, which the browser frees however the window ends. */
export class BrowserWindows implements Windows {
  readonly own = `canvas window ${newNumber()}`;
  readonly #isOpen: Promise<unknown>;

  constructor() {
    this.#isOpen = new Promise<void>((resolve) => {
      // Browsers have no locks where the connection isn't safe: then each window thinks it is alone.
      if (!globalThis.navigator?.locks) return resolve();
      void navigator.locks.request(this.own, () => {
        resolve();
        return new Promise(() => {});
      });
    });
  }

  async inTurn<Result>(work: (open: ReadonlySet<string>) => Promise<Result>): Promise<Result> {
    await this.#isOpen;
    const locks = globalThis.navigator?.locks;
    if (!locks) return work(new Set([this.own]));
    return locks.request(TURN, async () => {
      const { held = [] } = await locks.query();
      return work(new Set(held.flatMap(({ name }) => name ?? [])));
    });
  }
}
