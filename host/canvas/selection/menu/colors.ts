import { type Content, INKS, inkFor } from '#drawing';
import * as pb from '#protocol';

/** A text of another colour was given it on purpose. */
const USUAL_INKS = ['', ...INKS];

/** The part of it that a colour of the palette is for. */
function coloredPart(magnet: pb.Magnet) {
  const [note, shape, section] = [magnet.getPostIt(), magnet.getShape(), magnet.getSection()];
  const [text, line] = [magnet.getText(), magnet.getConnector()];
  if (note) return { color: note.getBackgroundColor(), set: note.setBackgroundColor.bind(note) };
  if (shape) return { color: shape.getFillColor(), set: shape.setFillColor.bind(shape) };
  if (section) return { color: section.getFillColor(), set: section.setFillColor.bind(section) };
  if (text) return { color: text.getColor(), set: text.setColor.bind(text) };
  return line && { color: line.getColor(), set: line.setColor.bind(line) };
}

/** Nothing where colours have no use, as on pictures. */
export function colorOf(content: Content): string | undefined {
  return content instanceof pb.Magnet ? coloredPart(content)?.color : content.getColor();
}

export function colored(content: Content, color: string): Content {
  const copy = content.clone();
  // The ink of markers stays as thin as it was.
  if (!(copy instanceof pb.Magnet)) {
    return copy.setColor(color.slice(0, 7) + copy.getColor().slice(7));
  }
  coloredPart(copy)?.set(color);
  const text = (copy.getPostIt() ?? copy.getShape())?.getText();
  if (text && USUAL_INKS.includes(text.getColor())) text.setColor(inkFor(color));
  return copy;
}
