import { magnetKey } from '#drawing';
import type * as pb from '#protocol';
import { linesOn, PulledLines } from '../../selection/reshaping/pulled-lines';
import type { Desk } from '../desk';

/** An object that is being made or changed. It stands above the page until that is done. */
export class HeldObject {
  readonly #desk: Desk;
  readonly #from: pb.Magnet | undefined;
  readonly #lines: PulledLines;
  #to: pb.Magnet | undefined;

  /** Without an object that is there already, it is a new one. */
  constructor(desk: Desk, from?: pb.Magnet) {
    const lines = from && linesOn(desk.page.content, [magnetKey(from.getMagnetId())]);
    this.#desk = desk;
    this.#from = from;
    this.#lines = new PulledLines(desk.painter, lines ? [...lines.pulled, ...lines.carried] : []);
  }

  show(to: pb.Magnet): void {
    const key = magnetKey(to.getMagnetId());
    const edit = { from: this.#from, to };
    if (this.#from && !this.#to) this.#desk.painter.hide([key, ...this.#lines.keys]);
    this.#to = to;
    this.#desk.painter.live(key, to);
    this.#lines.follow([edit]);
    this.#desk.page.stream([edit]);
  }

  /** Puts it on the page, and gives it back if there is any. */
  end(): pb.Magnet | undefined {
    const to = this.#to;
    if (to) this.#desk.page.change([{ from: this.#from, to }]);
    this.#leave();
    return to;
  }

  cancel(): void {
    this.#desk.page.stopStreaming();
    this.#leave();
  }

  #leave() {
    if (!this.#to) return;
    this.#desk.painter.live(magnetKey(this.#to.getMagnetId()), undefined);
    this.#lines.leave();
    if (this.#from) this.#desk.painter.hide([]);
  }
}
