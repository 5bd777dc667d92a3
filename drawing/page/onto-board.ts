import type * as pb from '#protocol';
import { boundsOfMost } from '../shapes/bounds';
import type { Point, Rect } from '../shapes/geometry';
import { type Reshape, reshaped, STILL } from '../shapes/reshape';
import { PageLog } from './page-log';
import { stepsFor } from './steps-for';

/** Of a board; 0 where it has no end. */
export interface BoardSides {
  readonly width: number;
  readonly height: number;
}

const ENDLESS: BoardSides = { width: 0, height: 0 };

/** How often this fits between the sides of a board; nothing where it has none. */
function roomFor([width, height]: Point, board: BoardSides): number | undefined {
  const across = board.width > 0 ? board.width / width : Number.POSITIVE_INFINITY;
  const down = board.height > 0 ? board.height / height : Number.POSITIVE_INFINITY;
  const room = Math.min(across, down);
  return Number.isFinite(room) ? room : undefined;
}

const middleOf = ({ width, height }: BoardSides): Point => [width / 2, height / 2];

/** Where something lies that is to fill a board as far as it fits, and how much it is enlarged. */
export const filling = (size: Point, board: BoardSides = ENDLESS) => ({
  centre: middleOf(board),
  scale: roomFor(size, board) ?? 1,
});

/**
 * The steps of a page of another board, with all that they make in the middle of this one: in its own
 * size, or smaller if there is no room. Also tells how it was moved, for what is known of the page besides.
 */
export function ontoBoard(
  steps: readonly pb.PageEvent[],
  from: BoardSides = ENDLESS,
  board: BoardSides = ENDLESS,
): { readonly steps: readonly pb.PageEvent[]; readonly reshape: Reshape } {
  const log = new PageLog(steps);
  const { items } = log.content;
  const { left, top, right, bottom } = sheetOf(from, boundsOfMost(items));
  const about: Point = [(left + right) / 2, (top + bottom) / 2];
  const [x, y] = middleOf(board);
  const reshape = {
    ...STILL,
    about,
    by: [board.width > 0 ? x - about[0] : 0, board.height > 0 ? y - about[1] : 0] as const,
    scale: Math.min(1, roomFor([right - left, bottom - top], board) ?? 1),
  };
  if (reshape.scale === 1 && reshape.by.every((way) => way === 0)) return { steps, reshape };
  const changes = items.map(({ content }) => ({ from: content, to: reshaped(content, reshape) }));
  for (const step of stepsFor(changes)) log.add(step);
  return { steps: log.content.toSteps(), reshape };
}

/** What a page was drawn on: from one side of its board to the other, else as far as there is anything. */
const sheetOf = ({ width, height }: BoardSides, drawn: Rect): Rect => ({
  left: width > 0 ? 0 : drawn.left,
  top: height > 0 ? 0 : drawn.top,
  right: width > 0 ? width : drawn.right,
  bottom: height > 0 ? height : drawn.bottom,
});
