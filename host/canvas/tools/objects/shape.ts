/*
 * Draws a shape by dragging between two opposite corners, or puts down one of a usual size on a
 * tap. Whether it was a tap is known at the end, by the held object having nothing to give back.
 * Both ways start from clones of one template, which the beginning of the touch makes anew.
 */
import { magnetKey, type Point } from '#drawing';
import * as pb from '#protocol';
import { onBoard } from '../../editing/bounds';
import type { Desk } from '../desk';
import type { Tool, Touch } from '../tool';
import { HeldObject } from './held-object';
import { newObject, put } from './new-objects';

const USUAL_SIDE = 160;
/** In points of the view: whoever draws less has only tapped. */
const SHORTEST = 8;

/**
 * Draws a closed shape from one corner to the other. A tap puts one of the usual size there, unless
 * something is selected: then it only ends that.
 */
export class ShapeTool implements Tool {
  readonly #desk: Desk;
  readonly #kind: pb.Shape.Kind;
  readonly #held: HeldObject;
  #start: Point = [0, 0];
  #shape: pb.Magnet | undefined;

  constructor(desk: Desk, kind: pb.Shape.Kind) {
    this.#desk = desk;
    this.#kind = kind;
    this.#held = new HeldObject(desk);
  }

  begin({ point }: Touch): boolean {
    const place = this.#desk.page.newPlace();
    this.#start = point;
    // Without a place this is undefined, and both #show and #putUsual then do nothing.
    this.#shape =
      place &&
      newObject(this.#desk, place, point).setShape(
        new pb.Shape().setKind(this.#kind).setFillColor(this.#desk.toolbar.getShapeFillColor()),
      );
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now) return;
    const point = onBoard(this.#desk.bounds, now.point);
    const [x, y] = [point[0] - this.#start[0], point[1] - this.#start[1]];
    if (Math.hypot(x, y) * this.#desk.viewport.camera.zoom < SHORTEST) return;
    // Shift makes both sides as long as the longer one and keeps the direction: a drag by [30,
    // -50] becomes [50, -50].
    const side = Math.max(Math.abs(x), Math.abs(y));
    this.#show(now.withShift ? [Math.sign(x) * side, Math.sign(y) * side] : [x, y]);
  }

  end(): void {
    const { selection } = this.#desk;
    const drawn = this.#held.end();
    // Has to be known before choose below replaces the selection.
    const isOnlyLeaving = !drawn && selection.keys.length > 0;
    const shape = isOnlyLeaving ? undefined : (drawn ?? this.#putUsual());
    selection.choose(shape ? [magnetKey(shape.getMagnetId())] : []);
  }

  cancel(): void {
    this.#held.cancel();
  }

  #show([width, height]: Point) {
    const shape = this.#shape?.clone();
    const scale = shape?.getScale() || 1;
    shape
      ?.getShape()
      ?.setWidth(Math.abs(width) / scale)
      .setHeight(Math.abs(height) / scale);
    // Positions are centres, and width and height may be negative here. From [300, 200] to [100,
    // 100] they are -200 and -100, which gives the centre [200, 150] and, without the signs, a
    // size of 200 by 100.
    const [x, y] = [this.#start[0] + width / 2, this.#start[1] + height / 2];
    if (shape) this.#held.show(shape.setPositionX(x).setPositionY(y));
  }

  #putUsual(): pb.Magnet | undefined {
    const shape = this.#shape?.clone();
    // Not divided by the scale, unlike a drawn size, so the shape looks about equally large at any
    // zoom: at zoom 2 the scale is 0.5, and 160 units again fill 160 points.
    shape?.getShape()?.setWidth(USUAL_SIDE).setHeight(USUAL_SIDE);
    return shape && put(this.#desk, shape);
  }
}
