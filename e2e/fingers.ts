/*
 * Plays touches of several fingers in a page by sending them straight to the browser over a CDP
 * session. A map holds where each finger is now, and presses, moves and lifts change it before
 * they send. A finger must be pressed before it moves and stays down until it's lifted, so others
 * can tap meanwhile.
 */
import type { CDPSession, Locator, Page } from 'playwright-core';

export interface Point {
  readonly x: number;
  readonly y: number;
}

export async function centreOf(view: Locator): Promise<Point> {
  const box = await view.boundingBox();
  if (!box) throw new Error('It is not on the screen.');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Fingers on a tablet, each with a number of its own. */
export class Fingers {
  readonly #page: Page;
  readonly #session: CDPSession;
  readonly #down = new Map<number, Point>();

  private constructor(page: Page, session: CDPSession) {
    this.#page = page;
    this.#session = session;
  }

  static async on(page: Page): Promise<Fingers> {
    return new Fingers(page, await page.context().newCDPSession(page));
  }

  async press(id: number, point: Point): Promise<void> {
    this.#down.set(id, point);
    await this.#send('touchStart', [...this.#down]);
  }

  async move(id: number, to: Point, steps = 8): Promise<void> {
    // A finger that isn't down starts at its goal, so each step then sends the same point.
    const from = this.#down.get(id) ?? to;
    for (let step = 1; step <= steps; step++) {
      // From x 100 to 180 in 8 steps gives 110, 120 and so on; the last part is 1, which ends
      // exactly on the goal.
      const part = step / steps;
      const x = from.x + (to.x - from.x) * part;
      const y = from.y + (to.y - from.y) * part;
      this.#down.set(id, { x, y });
      await this.#send('touchMove', [...this.#down]);
    }
  }

  async lift(id: number): Promise<void> {
    // The point is read before it's deleted, since the event still needs it. Lifting a finger that
    // isn't down sends nothing.
    const point = this.#down.get(id);
    this.#down.delete(id);
    if (point) await this.#send('touchEnd', [[id, point]]);
  }

  async tap(id: number, view: Locator): Promise<void> {
    await this.press(id, await centreOf(view));
    await this.#page.waitForTimeout(50);
    await this.lift(id);
  }

  async #send(type: 'touchStart' | 'touchMove' | 'touchEnd', fingers: [number, Point][]) {
    const touchPoints = fingers.map(([id, point]) => ({ id, ...point }));
    await this.#session.send('Input.dispatchTouchEvent', { type, touchPoints });
  }
}
