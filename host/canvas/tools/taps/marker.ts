import type { MarkerType } from '../../markers/marker';
import type { Desk } from '../desk';
import type { Touch } from '../tool';
import { TapTool } from './tap-tool';

/** Marks the place for a new comment or sticker where the page is tapped. */
export class MarkerTool extends TapTool {
  readonly #desk: Desk;
  readonly #type: MarkerType;

  constructor(desk: Desk, type: MarkerType) {
    super();
    this.#desk = desk;
    this.#type = type;
  }

  tap({ point }: Touch): void {
    this.#desk.markers.place(this.#type, point);
  }
}
