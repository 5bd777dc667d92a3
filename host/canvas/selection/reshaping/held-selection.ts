/*
 * Carries a selection through one gesture. The constructor lifts the things and the lines they
 * carry off the page as one picture; each reshape then transforms that picture and redraws the
 * lines of which only one end comes along. A reshape is the whole way from the start, not a step
 * from the last one. The page's contents change only in end, while cancel puts the frame back; one
 * of the two must follow, or the picture stays lifted.
 */
import { type Content, type ContentChange, matrixOf, type Reshape, reshaped } from '#drawing';
import * as pb from '#protocol';
import { tellOfEdge, wayOntoBoard } from '../../editing/bounds';
import type { Lifted } from '../../painting/painter';
import type { Desk } from '../../tools/desk';
import { areaOf, type Frame } from '../frame';
import { withGathered } from '../groups';
import { linesOn, PulledLines } from './pulled-lines';
import { reshapedFrame } from './reshaped-frame';

/** Others see how something is moved as long as this takes no more points. */
const MOST_STREAMED = 3000;

/** The selection in the hand of the user, who moves, turns or enlarges it with all that belongs to it. */
export class HeldSelection {
  /** As it was taken up. */
  readonly frame: Frame;
  /** Of all that is moved. */
  readonly keys: readonly string[];
  readonly #desk: Desk;
  /**
   * As they were at the start: each reshape is reckoned from these, so errors do not pile up.
   */
  readonly #contents: readonly Content[];
  readonly #isLight: boolean;
  readonly #lifted: Lifted;
  readonly #lines: PulledLines;
  #reshape: Reshape | undefined;
  #isAtEdge = false;

  constructor(desk: Desk, frame: Frame) {
    const { selection, painter, page } = desk;
    this.frame = frame;
    this.#desk = desk;
    const held = withGathered(page, selection.items);
    const { carried, pulled } = linesOn(
      page.content,
      held.map(({ key }) => key),
    );
    // A line may be both selected and carried, and the set keeps it once. A selected line that
    // also sticks to something at rest is left to the pulled ones.
    const items = [...new Set([...held, ...carried])].filter((item) => !pulled.includes(item));
    this.#contents = items.map(({ content }) => content);
    this.#isLight = pointsIn(this.#contents) < MOST_STREAMED;
    this.keys = items.map(({ key }) => key);
    this.#lifted = painter.lift(this.keys);
    this.#lines = new PulledLines(painter, pulled);
  }

  get #hasLines(): boolean {
    return this.#lines.keys.length > 0;
  }

  reshape(wanted: Reshape): void {
    const { selection, page, bounds, painter } = this.#desk;
    // What would leave the board is pushed back: a way of [30, 0] with a push of [-10, 0] becomes
    // [20, 0].
    const push = wayOntoBoard(bounds, areaOf(reshapedFrame(this.frame, wanted)));
    this.#isAtEdge = push[0] !== 0 || push[1] !== 0;
    const by = [wanted.by[0] + push[0], wanted.by[1] + push[1]] as const;
    // Asked before the reshape is stored, so the page's own lines are hidden just once, and not at
    // all if nothing moves.
    if (!this.#reshape && this.#hasLines) painter.hide(this.#lines.keys);
    this.#reshape = { ...wanted, by };
    this.#lifted.transform(matrixOf(this.#reshape));
    selection.hold(reshapedFrame(this.frame, this.#reshape));
    if (this.#hasLines) this.#lines.follow(this.#changes((each) => each instanceof pb.Magnet));
    if (this.#isLight) page.stream(this.#changes());
  }

  end(): void {
    const { page, selection } = this.#desk;
    const reshape = this.#reshape;
    if (reshape) page.changeAll(this.#contents, (content) => reshaped(content, reshape));
    // Only the last reshape decides: whoever came back from the edge is not told.
    if (this.#isAtEdge) tellOfEdge();
    // Until then the picture in the hand stands for what is moved.
    page.history.afterwards(() => {
      this.#leave();
      selection.release(reshape && reshapedFrame(this.frame, reshape));
    });
  }

  cancel(): void {
    const { page, selection } = this.#desk;
    page.stopStreaming();
    this.#leave();
    selection.release(this.frame);
  }

  #leave() {
    this.#lifted.drop();
    // Without a reshape no line was hidden or drawn, so there is nothing to undo.
    if (!this.#reshape || !this.#hasLines) return;
    this.#lines.leave();
    this.#desk.painter.hide([]);
  }

  #changes(isMeant: (content: Content) => boolean = () => true): ContentChange[] {
    const reshape = this.#reshape;
    if (!reshape) return [];
    return this.#contents.filter(isMeant).map((from) => ({ from, to: reshaped(from, reshape) }));
  }
}

/**
 * A magnet counts as 10, ink as the length of its list, which has two numbers for a point. Two
 * notes and a list of 2980 make 3000, which is already too much to stream.
 */
const pointsIn = (contents: readonly Content[]) =>
  contents.reduce(
    (sum, each) => sum + (each instanceof pb.Magnet ? 10 : each.getPointsXYList().length),
    0,
  );
