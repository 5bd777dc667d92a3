import { hits, seenFrom } from '#drawing';
import * as pb from '#protocol';
import { holdsText, textOf, textPlace } from '../../text/object-text';
import type { Desk } from '../desk';
import type { Touch } from '../tool';
import { TapTool } from './tap-tool';

/** Pages of the board, and what a browser opens. Marks at the end belong to the sentence. */
const LINKS = /\b(?:https?|page):\/\/[^\s<>"]*[^\s<>"'.,;:!?)]/g;

/** Opens the link in a text on which somebody taps who does not change it. */
export class Link extends TapTool {
  readonly #desk: Desk;
  readonly #open: (url: string) => void;

  constructor(desk: Desk, open: (url: string) => void) {
    super();
    this.#desk = desk;
    this.#open = open;
  }

  tap({ point, reach }: Touch): void {
    const items = this.#desk.page.content.stacked();
    const magnet = items.findLast((item) => hits(item, point, reach / 4))?.content;
    if (!(magnet instanceof pb.Magnet) || !holdsText(magnet)) return;
    const links = textOf(magnet).getContent().match(LINKS) ?? [];
    const { frame, layout } = textPlace(magnet);
    const [, y] = seenFrom(magnet, point);
    const place = ((y - frame.top) / (frame.bottom - frame.top)) * layout.lines.length;
    const line = layout.lines[Math.floor(place)]?.trim() ?? '';
    // A long link goes on in the next line.
    const link = links.find((each) => line.includes(each) || (line && each.includes(line)));
    if (link) this.#open(link);
  }
}
