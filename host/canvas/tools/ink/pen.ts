import * as pb from '#protocol';
import type { Desk } from '../desk';
import type { Tool, Touch } from '../tool';
import { DrawnLine } from './drawn-line';

/** Draws by hand with ink that stays: as a pen, or as a marker that lets what lies below shine through. */
export class Pen implements Tool {
  readonly #desk: Desk;
  readonly #ink: pb.DrawPath.Stroke;
  #line: DrawnLine | undefined;
  /** The hand went on for so long that its line has become several strokes. */
  #isContinued = false;

  constructor(desk: Desk, brush: pb.DrawPath.Brush = pb.DrawPath.Brush.PEN) {
    const { look, viewport } = desk;
    this.#desk = desk;
    this.#ink = new pb.DrawPath.Stroke()
      .setBrush(brush)
      .setColor(look.strokeColor ?? '#222222')
      .setWidth((look.strokeWidth ?? 6) / viewport.camera.zoom);
  }

  begin(touch: Touch): boolean {
    const place = this.#desk.page.newPlace();
    if (place) {
      const ink = this.#ink.clone().setLayerId(place.layerId).setOrder(place.order);
      this.#line = new DrawnLine(this.#desk, ink);
      this.move([touch]);
    }
    return true;
  }

  move(touches: readonly Touch[]): void {
    const line = this.#line;
    if (!line) return;
    line.add(touches);
    this.#desk.painter.live(line.key, line.stroke);
    const last = touches.at(-1);
    if (!line.isFull || !last) return;
    this.end();
    this.#isContinued = true;
    this.begin(last);
  }

  end(): void {
    const line = this.#line;
    this.#line = undefined;
    if (!line) return;
    line.end();
    // Whoever draws beside it is done with what they have pasted.
    this.#desk.selection.clear();
    this.#desk.page.change([{ to: line.stroke }], { continues: this.#isContinued });
    this.#desk.painter.live(line.key, undefined);
  }

  cancel(): void {
    this.#line?.cancel();
    if (this.#line) this.#desk.painter.live(this.#line.key, undefined);
    if (this.#isContinued) this.#desk.page.history.undo();
  }
}
