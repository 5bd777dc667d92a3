import { isLight, MOST_POINTS, stepsOf, strokeKey } from '#drawing';
import * as pb from '#protocol';
import type { Page } from '../page';

const { CANCEL, END } = pb.StreamUpdate.State;

/** What has ended becomes a step at once; if it doesn't, it was not accepted. */
const PATIENCE = 5000;
/** Of one guest: nobody draws more until they stand on the page, and all are painted again and again. */
const MOST_STROKES = 50;

/** A stroke that somebody is drawing; its parts may come in any order. */
interface GrowingStroke {
  readonly guestId: string;
  readonly parts: Map<number, pb.DrawPath.Stroke>;
}

/** A guest changes one thing at a time, until the step comes that makes the change last. */
export const passingName = (guestId: string) => `guest ${guestId}`;

/** What others are doing on a page at this moment. */
export class PassingEdits {
  readonly #page: Page;
  readonly #strokes = new Map<string, GrowingStroke>();
  /** The guests who are changing something, with the time that is left to those who have ended. */
  readonly #changing = new Map<string, ReturnType<typeof setTimeout> | undefined>();

  constructor(page: Page) {
    this.#page = page;
  }

  hear(guestId: string, update: pb.StreamUpdate): void {
    const drawn = update.getUpdateCanvas()?.getDrawPath()?.getStrokesList();
    if (drawn) for (const part of drawn) this.#draw(guestId, update, part);
    else this.#change(guestId, update);
  }

  /** Strokes that have become steps no longer pass. */
  settle(): void {
    for (const key of this.#strokes.keys()) if (this.#page.content.get(key)) this.#end(key);
  }

  leave(guestId: string): void {
    for (const [key, stroke] of this.#strokes) if (stroke.guestId === guestId) this.#end(key);
    this.#lift(guestId);
  }

  leaveAll(): void {
    for (const key of this.#strokes.keys()) this.#end(key);
    for (const guestId of this.#changing.keys()) this.#lift(guestId);
  }

  #draw(guestId: string, update: pb.StreamUpdate, part: pb.DrawPath.Stroke) {
    const key = strokeKey(part.getId());
    // The step may have been faster.
    if (this.#page.content.get(key)) return;
    const state = update.getState();
    const known = this.#strokes.get(key);
    const length = (known ? lengthOf(known) : 0) + part.getPointsXYList().length / 2;
    if (state !== CANCEL && length <= MOST_POINTS) {
      const stroke = known ?? this.#begin(key, guestId);
      stroke.parts.set(update.getIndex(), part);
      this.#page.tell((listener) => listener.drawn?.(key, whole(stroke), guestId));
    }
    // The light of a laser leaves nothing behind.
    if (state === CANCEL || (state === END && isLight(part))) this.#end(key);
    else if (state === END) setTimeout(() => this.#end(key), PATIENCE);
  }

  #begin(key: string, guestId: string): GrowingStroke {
    const others = [...this.#strokes].filter(([, stroke]) => stroke.guestId === guestId);
    const [oldest] = others;
    if (oldest && others.length >= MOST_STROKES) this.#end(oldest[0]);
    const stroke = { guestId, parts: new Map() };
    this.#strokes.set(key, stroke);
    return stroke;
  }

  #end(key: string) {
    const stroke = this.#strokes.get(key);
    if (!stroke) return;
    this.#strokes.delete(key);
    this.#page.tell((listener) => listener.drawn?.(key, undefined, stroke.guestId));
  }

  #change(guestId: string, update: pb.StreamUpdate) {
    const [step] = stepsOf(pb.convert(update, pb.ComposerEvent, {}));
    const state = update.getState();
    if (!step || state === CANCEL) return this.#lift(guestId);
    clearTimeout(this.#changing.get(guestId));
    const end = state === END ? setTimeout(() => this.#lift(guestId), PATIENCE) : undefined;
    this.#changing.set(guestId, end);
    this.#page.update((page) => page.slip(passingName(guestId), step));
  }

  #lift(guestId: string) {
    if (!this.#changing.delete(guestId)) return;
    this.#page.update((page) => page.lift(passingName(guestId)));
  }
}

const lengthOf = ({ parts }: GrowingStroke): number =>
  [...parts.values()].reduce((sum, part) => sum + part.getPointsXYList().length / 2, 0);

function whole({ parts }: GrowingStroke): pb.DrawPath.Stroke {
  const inOrder = [...parts].sort(([a], [b]) => a - b).map(([, part]) => part);
  const [first = new pb.DrawPath.Stroke()] = inOrder;
  return new pb.DrawPath.Stroke()
    .setId(first.getId())
    .setLayerId(first.getLayerId())
    .setBrush(first.getBrush())
    .setColor(first.getColor())
    .setWidth(first.getWidth())
    .setOrder(first.getOrder())
    .setPointsXYList(inOrder.flatMap((part) => part.getPointsXYList()))
    .setPressuresList(inOrder.flatMap((part) => part.getPressuresList()));
}
