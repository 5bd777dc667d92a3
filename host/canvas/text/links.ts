import { LINE_HEIGHT, type Rect } from '#drawing';
import type * as pb from '#protocol';
import { measureText } from '../painting/ink/measure-text';
import { textOf, textPlace } from './object-text';

/**
 * Pages of the board, and what a browser opens. Marks at the end belong to the sentence, and so does what
 * languages without spaces write on behind a link.
 */
const LINKS = (() => {
  const others = String.raw`\s<>"()\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\u3000-\u303f\uff00-\uffef“”‘’…`;
  const bracketed = String.raw`\([^${others}]*\)`;
  return new RegExp(
    String.raw`\b(?:https?|page)://(?:${bracketed}|[^${others}])*(?:${bracketed}|[^${others}'.,;:!?])`,
    'giu',
  );
})();

interface LinkPart {
  readonly url: string;
  /** Seen from the object's centre. */
  readonly place: Rect;
}

/** The links in the text of an object; a long one goes on in the next line. */
export function linksOn(magnet: pb.Magnet): readonly LinkPart[] {
  const text = textOf(magnet);
  const content = text.getContent();
  const links = [...content.matchAll(LINKS)];
  if (links.length === 0) return [];
  const { frame, layout } = textPlace(magnet);
  const widthOf = (words: string) => measureText(words, layout.size, text.getFontFamily());
  const height = layout.size * LINE_HEIGHT;
  let end = 0;
  return layout.lines.flatMap((line, row) => {
    // Between two lines there are only spaces.
    const start = content.indexOf(line, end);
    if (start < 0) return [];
    end = start + line.length;
    const left = frame.left + (layout.width - widthOf(line)) * (text.getAlign() / 2);
    const top = frame.top + row * height;
    return links.flatMap(({ 0: url, index }) => {
      const [from, to] = [
        Math.max(index - start, 0),
        Math.min(index + url.length - start, line.length),
      ];
      if (from >= to) return [];
      const edges = [from, to].map((place) => left + widthOf(line.slice(0, place)));
      const [first = left, last = left] = edges;
      return [{ url, place: { left: first, top, right: last, bottom: top + height } }];
    });
  });
}
