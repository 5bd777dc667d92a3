import { sizeOf } from '#drawing';
import * as pb from '#protocol';
import { itemAt } from '../../selection/pick';
import { holdsText } from '../../text/object-text';
import type { Desk } from '../desk';
import { newObject } from '../objects/new-objects';
import type { Touch } from '../tool';
import { TapTool } from './tap-tool';

const SIZE = 24;

/** Lets the user write where the page is tapped: on what stands there, or a new text. */
export class TextTool extends TapTool {
  readonly #desk: Desk;

  constructor(desk: Desk) {
    super();
    this.#desk = desk;
  }

  tap(touch: Touch): void {
    const { page, texts, toolbar } = this.#desk;
    const content = itemAt(page, touch)?.content;
    if (content instanceof pb.Magnet && holdsText(content)) {
      texts.open(content);
      return;
    }
    const place = page.newPlace();
    if (!place) return;
    const text = new pb.Text().setFontSize(SIZE).setColor(toolbar.getTextColor());
    const magnet = newObject(this.#desk, place, touch.point).setText(text);
    // The first letter stands where the finger was.
    const [width] = sizeOf(magnet);
    magnet.setPositionX(touch.point[0] + (width / 2) * magnet.getScale());
    texts.open(magnet, { isNew: true });
  }
}
