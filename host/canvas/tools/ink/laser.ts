/*
 * Shows a fading trace at the hand and streams it as a line without steadying. Each move extends
 * the line and lights it anew; a full line is ended and another goes on from the last touch, so no
 * gap shows.
 */
import * as pb from '#protocol';
import type { Desk } from '../desk';
import type { Tool, Touch } from '../tool';
import { DrawnLine } from './drawn-line';

/** Points at something with light, which fades and leaves nothing on the page. */
export class Laser implements Tool {
  readonly #desk: Desk;
  readonly #light: pb.DrawPath.Stroke;
  #line: DrawnLine;

  constructor(desk: Desk, brush: pb.DrawPath.Brush = pb.DrawPath.Brush.LASER) {
    const { look } = desk;
    this.#light = new pb.DrawPath.Stroke()
      .setBrush(brush)
      .setColor(look.strokeColor ?? '#FC4747')
      .setWidth((look.strokeWidth ?? 8) / desk.viewport.camera.zoom);
    this.#desk = desk;
    // Needs `#desk` and `#light`, so it comes after both.
    this.#line = this.#newLine();
  }

  /**
   * A line writes its number into the style it gets; the clone keeps `#light` free of it.
   */
  #newLine = () => new DrawnLine(this.#desk, this.#light.clone(), { isSteady: false });

  begin(touch: Touch): boolean {
    this.move([touch]);
    return true;
  }

  move(touches: readonly Touch[]): void {
    this.#line.add(touches);
    this.#desk.lasers.shine(this.#line.key, this.#line.stroke);
    const last = touches.at(-1);
    if (!this.#line.isFull || !last) return;
    this.end();
    this.#line = this.#newLine();
    this.begin(last);
  }

  end(): void {
    this.#line.end();
    this.#desk.lasers.release(this.#line.key);
  }

  cancel(): void {
    this.end();
  }
}
