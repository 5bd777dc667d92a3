import {
  fitInto,
  LINE_HEIGHT,
  layOut,
  type Point,
  place,
  type Rect,
  sizeOf,
  type TextLayout,
  textFrameOf,
  textIn,
} from '#drawing';
import * as pb from '#protocol';
import { measureText } from '../painting/ink/measure-text';

const USUAL_SIZE = 24;
const { CENTER } = pb.Text.Align;

/** Whether something can be written on it, or it is a text itself. */
export const holdsText = (magnet: pb.Magnet): boolean =>
  magnet.hasText() || magnet.hasPostIt() || magnet.hasShape();

export function textOf(magnet: pb.Magnet): pb.Text {
  return textIn(magnet) ?? new pb.Text().setFontSize(USUAL_SIZE).setAlign(CENTER);
}

export const wordsOn = (magnet: pb.Magnet): string => textOf(magnet).getContent();

/** The same object with another text on it. */
export function withText(magnet: pb.Magnet, text: pb.Text): pb.Magnet {
  const copy = magnet.clone();
  if (copy.hasText()) return copy.setText(text);
  (copy.getPostIt() ?? copy.getShape())?.setText(text);
  return copy;
}

export const withWords = (magnet: pb.Magnet, words: string): pb.Magnet =>
  withText(magnet, textOf(magnet).clone().setContent(words));

/** The part of an object that its text takes, from the object's centre, and the lines there. */
export function textPlace(magnet: pb.Magnet): {
  readonly frame: Rect;
  readonly layout: TextLayout;
} {
  const text = textOf(magnet);
  if (magnet.hasText()) {
    const [width, height] = sizeOf(magnet);
    const frame = { left: -width / 2, top: -height / 2, right: width / 2, bottom: height / 2 };
    return { frame, layout: layOut(text, text.getWidth(), measureText) };
  }
  const { left, top, right, bottom } = textFrameOf(magnet);
  const layout = fitInto(text, { width: right - left, height: bottom - top }, measureText);
  const start = (top + bottom - layout.height) / 2;
  return { frame: { left, top: start, right, bottom: start + layout.height }, layout };
}

/** Where on the page the caret stands behind the first words of an object's text: its upper end and its lower one. */
export function caretIn(magnet: pb.Magnet, before: string): readonly Point[] {
  const { frame, layout } = textPlace(magnet);
  const text = textOf(magnet).clone().setContent(before).setFontSize(layout.size);
  const width = magnet.hasText() ? text.getWidth() : frame.right - frame.left;
  const { lines } = layOut(text, width, measureText);
  const widthOf = (line = '') => measureText(line, layout.size, text.getFontFamily());
  const row = lines.length - 1;
  const left = (layout.width - widthOf(layout.lines[row])) * (text.getAlign() / 2);
  const x = frame.left + left + widthOf(lines[row]);
  const top = frame.top + row * LINE_HEIGHT * layout.size;
  return [place(magnet, [x, top]), place(magnet, [x, top + LINE_HEIGHT * layout.size])];
}
