import * as pb from '#protocol';
import { withEndsAlike } from '../shapes/connectors';
import { mergedText } from '../text/merged-text';
import { type Content, isMagnet } from './item';

/** The text that stands on an object, or is one. */
export const textIn = (magnet: pb.Magnet): pb.Text | undefined =>
  magnet.getText() ?? magnet.getPostIt()?.getText() ?? magnet.getShape()?.getText();

const textOn = (content: Content) => (isMagnet(content) ? textIn(content) : undefined);
const isShape = (content: Content) => isMagnet(content) && content.hasShape();

/** Changes of something just what differs between `from` and `to`: of a line just that end, too. */
export function changeAlike(present: Content, from: Content, to: Content): Content {
  // Mostly nobody else has changed it.
  if (present === from) return to;
  const changed = changePartsAlike(present, from, to);
  const areMagnets = isMagnet(changed) && isMagnet(present) && isMagnet(from) && isMagnet(to);
  return areMagnets ? withEndsAlike(changed, present, from, to) : changed;
}

/** The same without a look at where they stand, and of a text just that piece. */
export function changePartsAlike(present: Content, from: Content, to: Content): Content {
  const changed = pb.changeAlike(present, from, to);
  const [now, after] = [textOn(present), textOn(to)];
  // A shape is without a text until somebody writes on it.
  const before = textOn(from)?.getContent() ?? (isShape(from) ? '' : undefined);
  if (now && after && before !== undefined && before !== after.getContent()) {
    const words = mergedText(now.getContent(), before, after.getContent());
    textOn(changed)?.setContent(words);
  }
  return changed;
}
