/*
 * Tells a tap from a drag and moves the selection in the second case. Nothing is lifted until the
 * hand has left the slack; from then on each move hands the whole way from the first touch, drawn
 * into line by the guides, to the held selection.
 */
import { STILL } from '#drawing';
import type { Desk } from '../../tools/desk';
import type { Tool, Touch } from '../../tools/tool';
import { areaOf } from '../frame';
import { HeldSelection } from './held-selection';
import { SmartGuides } from './smart-guides';

/** In points of the view: a finger that taps is never quite still. */
const SLACK = 6;

/** Moves what is selected, once the hand has moved far enough to mean it. */
export class Move implements Tool {
  readonly #desk: Desk;
  readonly #tapped: (touch: Touch) => void;
  #start: Touch | undefined;
  #held: HeldSelection | undefined;
  #guides: SmartGuides | undefined;

  constructor(desk: Desk, tapped: (touch: Touch) => void = () => {}) {
    this.#desk = desk;
    this.#tapped = tapped;
  }

  begin(touch: Touch): boolean {
    this.#start = touch;
    return true;
  }

  move(touches: readonly Touch[]): void {
    const [start, now] = [this.#start?.point, touches.at(-1)?.point];
    const { selection, viewport } = this.#desk;
    if (!start || !now || !selection.frame) return;
    const by = [now[0] - start[0], now[1] - start[1]] as const;
    // At a zoom of 2, a way of 2.5 on the page is 5 points and does nothing; 3 makes 6 and starts
    // the move. Once something is held the slack no longer counts, so it can be brought back to
    // its start.
    if (!this.#held && Math.hypot(...by) * viewport.camera.zoom < SLACK) return;
    this.#held ??= new HeldSelection(this.#desk, selection.frame);
    const { frame, keys } = this.#held;
    this.#guides ??= new SmartGuides(this.#desk, areaOf(frame), keys);
    this.#held.reshape({ ...STILL, by: this.#guides.pull(by) });
  }

  end(): void {
    this.#guides?.hide();
    // Nothing was ever held, so it was a tap, reported where it began.
    if (this.#held) this.#held.end();
    else if (this.#start) this.#tapped(this.#start);
  }

  cancel(): void {
    this.#guides?.hide();
    this.#held?.cancel();
  }
}
