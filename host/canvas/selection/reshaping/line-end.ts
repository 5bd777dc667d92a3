/*
 * Lets the hand draw one end of a connector while the other keeps its place. Each move looks for a
 * joint near the touch, builds a line from the original magnet to that joint and shows it through
 * the held object. Both end and cancel take the joint's mark away and release the selection; they
 * differ in what becomes of the held object.
 */
import { endsOf, lineBetween } from '#drawing';
import type * as pb from '#protocol';
import { onBoard } from '../../editing/bounds';
import type { Desk } from '../../tools/desk';
import { HeldObject } from '../../tools/objects/held-object';
import { Joints } from '../../tools/objects/joint';
import type { Tool, Touch } from '../../tools/tool';

/** Draws one end of a line elsewhere. */
export class LineEnd implements Tool {
  readonly #desk: Desk;
  readonly #magnet: pb.Magnet;
  readonly #connector: pb.Connector;
  readonly #isStart: boolean;
  readonly #held: HeldObject;
  readonly #joints: Joints;

  constructor(desk: Desk, magnet: pb.Magnet, connector: pb.Connector, isStart: boolean) {
    this.#desk = desk;
    this.#magnet = magnet;
    this.#connector = connector;
    this.#isStart = isStart;
    this.#held = new HeldObject(desk, magnet);
    this.#joints = new Joints(desk);
  }

  begin(): boolean {
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now) return;
    const joint = this.#joints.find({ ...now, point: onBoard(this.#desk.bounds, now.point) });
    this.#joints.show(joint);
    // Read from the original magnet, so the end at rest is the same in each move.
    const [start, end] = endsOf(this.#magnet, this.#connector);
    const [from, to] = this.#isStart ? [joint.at, end] : [start, joint.at];
    const line = lineBetween(this.#magnet, from, to);
    const connector = line.getConnector();
    const moved = this.#isStart ? connector?.getStart() : connector?.getEnd();
    // Only the end in the hand gets a new holder.
    moved?.setMagnetId(joint.holder);
    this.#held.show(line);
    // A frame without size, at the joint, stands for the selection meanwhile.
    this.#desk.selection.hold({ centre: joint.at, width: 0, height: 0, angle: 0 });
  }

  end(): void {
    this.#joints.hide();
    this.#held.end();
    this.#desk.selection.release();
  }

  cancel(): void {
    this.#joints.hide();
    this.#held.cancel();
    this.#desk.selection.release();
  }
}
