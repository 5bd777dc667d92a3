/*
 * Opens the note under the tap for writing, or else makes a new one there. The toolbar's colour is
 * read once, as the ink is derived from it and has to suit the same background.
 */
import { inkFor } from '#drawing';
import * as pb from '#protocol';
import { itemAt } from '../../selection/pick';
import type { Desk } from '../desk';
import { newObject, put } from '../objects/new-objects';
import type { Touch } from '../tool';
import { TapTool } from './tap-tool';

const SIDE = 200;
const TEXT_SIZE = 24;

/** Puts a note where the page is tapped, to be written on at once; so can one that is there already. */
export class Note extends TapTool {
  readonly #desk: Desk;

  constructor(desk: Desk) {
    super();
    this.#desk = desk;
  }

  tap(touch: Touch): void {
    const { page, toolbar, texts } = this.#desk;
    const content = itemAt(page, touch)?.content;
    if (content instanceof pb.Magnet && content.hasPostIt()) {
      texts.open(content);
      return;
    }
    const place = page.newPlace();
    // Comes after the check above, so a note that is there can be opened even when there is no
    // place for a new one.
    if (!place) return;
    const color = toolbar.getPostItBgColor();
    const text = new pb.Text()
      .setFontSize(TEXT_SIZE)
      .setAlign(pb.Text.Align.CENTER)
      .setColor(inkFor(color));
    const note = new pb.PostIt()
      .setWidth(SIDE)
      .setHeight(SIDE)
      .setBackgroundColor(color)
      .setText(text);
    const magnet = newObject(this.#desk, place, touch.point).setPostIt(note);
    // put may shift the note to keep it on the board, so the editor needs the magnet it returns.
    texts.open(put(this.#desk, magnet));
  }
}
