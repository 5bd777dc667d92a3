/*
 * Places a new note at the tapped point and opens it in the text editor, reading the colour from
 * the toolbar at that moment.
 */
import * as pb from '#protocol';
import type { Desk } from './desk';
import { newObject, put } from './new-objects';
import type { Tool, Touch } from './tool';

const SIDE = 200;
const TEXT_SIZE = 24;

/** Puts a note where the page is tapped, to be written on at once. */
export class Note implements Tool {
  readonly #desk: Desk;

  constructor(desk: Desk) {
    this.#desk = desk;
  }

  begin(): boolean {
    // Refusing the touch leaves every drag to the page, so the whole work is done in tap.
    return false;
  }

  move(): void {}
  end(): void {}
  cancel(): void {}

  tap({ point }: Touch): void {
    const { page, toolbar, texts } = this.#desk;
    const place = page.newPlace();
    // Without a place nothing is made and no editor opens.
    if (!place) return;
    const text = new pb.Text().setFontSize(TEXT_SIZE).setAlign(pb.Text.Align.CENTER);
    const note = new pb.PostIt()
      .setWidth(SIDE)
      .setHeight(SIDE)
      .setBackgroundColor(toolbar.getPostItBgColor())
      .setText(text);
    const magnet = newObject(this.#desk, place, point).setPostIt(note);
    texts.open(put(this.#desk, magnet));
  }
}
