import { layOut, type Point, place, type Rect, scaleOf, sizeOf } from '#drawing';
import type * as pb from '#protocol';
import { measureText } from '../painting/ink/measure-text';
import { textPlace, withWords, wordsOn } from './object-text';

/** As parts of its size: what begins nearer to the edge of the board is moved away from there in the end. */
const LEAST_ROOM = 5;

/** The same object with these words on it, which break where the board ends. */
export function typedOn(magnet: pb.Magnet, words: string, board: Rect | undefined): pb.Magnet {
  if (wordsOn(magnet) === words) return magnet;
  const typed = withWords(magnet, words);
  const text = typed.getText();
  if (!text) return typed;
  const room = roomFor(magnet, text, board);
  // One that was given another width keeps it.
  const isFree = text.getWidth() === 0 || Math.abs(text.getWidth() - room) < 1;
  if (isFree) text.setWidth(layOut(text, 0, measureText).width > room ? room : 0);
  return grown(magnet, typed);
}

/** In the text's own measure, from where it begins to the right edge of the board. */
function roomFor(magnet: pb.Magnet, text: pb.Text, board: Rect | undefined): number {
  if (!board || magnet.getRotation() !== 0) return Number.POSITIVE_INFINITY;
  const [left] = place(magnet, cornerOf(magnet));
  return Math.max((board.right - left) / scaleOf(magnet), LEAST_ROOM * text.getFontSize());
}

/** A text grows to the right and downwards. */
function grown(before: pb.Magnet, after: pb.Magnet): pb.Magnet {
  const { layout } = textPlace(after);
  after.getText()?.setHeight(layout.height);
  const [x, y] = place(before, cornerOf(before));
  const [left, top] = place(after, cornerOf(after));
  return after
    .setPositionX(after.getPositionX() + x - left)
    .setPositionY(after.getPositionY() + y - top);
}

function cornerOf(magnet: pb.Magnet): Point {
  const [width, height] = sizeOf(magnet);
  return [-width / 2, -height / 2];
}
