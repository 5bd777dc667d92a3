import { magnetKey } from '#drawing';
import * as pb from '#protocol';
import type { Desk } from './desk';

/** An object that is being made or changed. It stands above the page until that is done. */
export class HeldObject {
  readonly #desk: Desk;
  readonly #from: pb.Magnet | undefined;
  #to: pb.Magnet | undefined;

  /** Without an object that is there already, it is a new one. */
  constructor(desk: Desk, from?: pb.Magnet) {
    this.#desk = desk;
    this.#from = from;
  }

  show(to: pb.Magnet): void {
    const key = magnetKey(to.getMagnetId());
    if (this.#from && !this.#to) this.#desk.painter.hide([key]);
    this.#to = to;
    this.#desk.painter.live(key, to);
    this.#desk.page.stream([{ from: this.#from, to }]);
  }

  /** Puts it on the page, and gives it back if there is any. */
  end(): pb.Magnet | undefined {
    const to = this.#to;
    if (to) this.#desk.page.change([{ from: this.#from, to }]);
    this.#leave();
    return to;
  }

  cancel(): void {
    if (this.#to) {
      this.#desk.page.stream([{ from: this.#from, to: this.#to }], pb.StreamUpdate.State.CANCEL);
    }
    this.#leave();
  }

  #leave() {
    if (!this.#to) return;
    this.#desk.painter.live(magnetKey(this.#to.getMagnetId()), undefined);
    if (this.#from) this.#desk.painter.hide([]);
  }
}
