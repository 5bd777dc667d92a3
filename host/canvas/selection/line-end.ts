/*
 * Lets a finger draw one end of a line while the other stays. Each move shows a new line and has
 * the selection hold a frame at the finger; both finishing and cancelling must release that frame
 * again.
 */
import { endsOf } from '#drawing';
import type * as pb from '#protocol';
import type { Desk } from '../tools/desk';
import { HeldObject } from '../tools/held-object';
import { lineBetween } from '../tools/line';
import type { Tool, Touch } from '../tools/tool';

/** Draws one end of a line elsewhere. */
export class LineEnd implements Tool {
  readonly #desk: Desk;
  readonly #magnet: pb.Magnet;
  readonly #connector: pb.Connector;
  readonly #isStart: boolean;
  readonly #held: HeldObject;

  constructor(desk: Desk, magnet: pb.Magnet, connector: pb.Connector, isStart: boolean) {
    this.#desk = desk;
    this.#magnet = magnet;
    this.#connector = connector;
    this.#isStart = isStart;
    this.#held = new HeldObject(desk, magnet);
  }

  begin(): boolean {
    return true;
  }

  move(touches: readonly Touch[]): void {
    // Only the latest touch counts, and an empty list changes nothing.
    const now = touches.at(-1);
    if (!now) return;
    // Measured on the line as it was when taken, not as last shown, so the end that is not held
    // cannot drift.
    const [start, end] = endsOf(this.#magnet, this.#connector);
    const [from, to] = this.#isStart ? [now.point, end] : [start, now.point];
    this.#held.show(lineBetween(this.#magnet, from, to));
    // Without any size, the frame is just the point under the finger.
    this.#desk.selection.hold({ centre: now.point, width: 0, height: 0, angle: 0 });
  }

  end(): void {
    this.#held.end();
    this.#desk.selection.release();
  }

  cancel(): void {
    this.#held.cancel();
    this.#desk.selection.release();
  }
}
