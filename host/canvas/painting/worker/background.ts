import type { Background, PictureOrder } from '../messages';

type Context = OffscreenCanvasRenderingContext2D;

/** Units of the page from one line or dot to the next, and how many make a larger square. */
const STEP = 40;
const STEPS = 5;
/** A grid closer than this, in pixels, is not to be seen; from the second number on it is whole. */
const FADES = [10, 28] as const;

/** Fills a picture that is not moved or scaled. Its lines lie on whole pixels, which keeps them sharp. */
export function paintBackground(context: Context, ground: Background, order: PictureOrder): void {
  const { width, height } = order;
  const ink = inkOn(context, ground.color);
  context.fillStyle = ground.color;
  context.fillRect(0, 0, width, height);
  const board = pixelsOf(ground.bounds ?? ENDLESS, order);
  const beside = new Path2D();
  beside.rect(0, 0, width, height);
  beside.rect(...board);
  context.fillStyle = `rgb(${ink} / 7%)`;
  context.fill(beside, 'evenodd');

  context.save();
  context.beginPath();
  context.rect(...board);
  context.clip();
  paintGrid(context, ground.grid, ink, order);
  context.restore();
  if (!ground.bounds) return;
  context.strokeStyle = `rgb(${ink} / 25%)`;
  context.lineWidth = 1;
  context.strokeRect(board[0] - 0.5, board[1] - 0.5, board[2] + 1, board[3] + 1);
}

const ENDLESS = { left: -Infinity, top: -Infinity, right: Infinity, bottom: Infinity };

/** Edges that are out of sight stay so, whatever their distance. */
function pixelsOf(bounds: NonNullable<Background['bounds']>, order: PictureOrder) {
  const { scale, left, top, width, height } = order;
  const near = (edge: number, end: number) => Math.min(Math.max(Math.round(edge), -2), end + 2);
  const x = near(bounds.left * scale - left, width);
  const y = near(bounds.top * scale - top, height);
  const right = near(bounds.right * scale - left, width);
  const bottom = near(bounds.bottom * scale - top, height);
  return [x, y, right - x, bottom - y] as const;
}

function paintGrid(context: Context, grid: Background['grid'], ink: string, order: PictureOrder) {
  if (grid === 'none') return;
  const fine = strengthOf(STEP, order);
  // The larger squares stay when the small ones can't be seen any more.
  const coarse = strengthOf(STEP * STEPS, order) * (grid === 'graph' ? 1 : 1 - fine);
  const [draw, share] = grid === 'dots' ? [dots, 24] : [lines, 9];
  for (const [step, strength] of [
    [STEP, fine],
    [STEP * STEPS, coarse],
  ] as const) {
    if (strength <= 0) continue;
    context.fillStyle = `rgb(${ink} / ${share * strength}%)`;
    context.fill(draw(step, order));
  }
}

const strengthOf = (step: number, { scale }: PictureOrder) =>
  Math.min(Math.max((step * scale - FADES[0]) / (FADES[1] - FADES[0]), 0), 1);

function lines(step: number, { scale, left, top, width, height }: PictureOrder): Path2D {
  const path = new Path2D();
  for (const x of marksBetween(left, width, step * scale)) path.rect(x, 0, 1, height);
  for (const y of marksBetween(top, height, step * scale)) path.rect(0, y, width, 1);
  return path;
}

function dots(step: number, { scale, left, top, width, height }: PictureOrder): Path2D {
  const path = new Path2D();
  const radius = Math.min(Math.max(scale * 1.2, 1), 3.5);
  const columns = marksBetween(left, width, step * scale);
  for (const y of marksBetween(top, height, step * scale)) {
    for (const x of columns) {
      path.moveTo(x + 0.5 + radius, y + 0.5);
      path.arc(x + 0.5, y + 0.5, radius, 0, 2 * Math.PI);
    }
  }
  return path;
}

/** Whole pixels of a stretch that lie on the grid, with those whose dots reach into it. */
function marksBetween(start: number, length: number, step: number): number[] {
  const first = Math.floor(start / step);
  const count = Math.ceil((start + length) / step) - first + 1;
  return Array.from({ length: count }, (_, index) => Math.round((first + index) * step) - start);
}

/** Black or white, whichever shows on the colour. */
function inkOn(context: Context, color: string): string {
  // A canvas gives back any colour in one form.
  context.fillStyle = '#ffffff';
  context.fillStyle = color;
  const [red = 255, green = 255, blue = 255] =
    /^#(..)(..)(..)$/
      .exec(String(context.fillStyle))
      ?.slice(1)
      .map((part) => Number.parseInt(part, 16)) ?? [];
  return red * 0.3 + green * 0.59 + blue * 0.11 > 127 ? '0 0 0' : '255 255 255';
}
