import type { MarkerType } from '../markers/marker';
import type { Desk } from './desk';
import type { Tool, Touch } from './tool';

/** Marks the place for a new comment or sticker where the page is tapped. */
export class MarkerTool implements Tool {
  readonly #desk: Desk;
  readonly #type: MarkerType;

  constructor(desk: Desk, type: MarkerType) {
    this.#desk = desk;
    this.#type = type;
  }

  begin(): boolean {
    return false;
  }

  move(): void {}
  end(): void {}
  cancel(): void {}

  tap({ point }: Touch): void {
    this.#desk.markers.place(this.#type, point);
  }
}
