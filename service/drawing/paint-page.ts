import type { Canvas, SKRSContext2D } from '@napi-rs/canvas';
import { type Item, imagesIn, marksOf, type Rect } from '#drawing';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';
import { pictureAt, type StoredPicture } from '../records/pictures';
import type { World } from '../records/world';
import { paint } from './paint';

const STEP = 40;
/** In pixels: a closer grid is only a grey shade. */
const CLOSEST_STEP = 6;

interface Sight {
  readonly area: Rect;
  /** The context's units for each of the page. */
  readonly scale: number;
  /** Pixels for each unit of the page, for ink as it is on the canvas. */
  readonly inkScale?: number;
  /** How the pictures on the page are had. */
  readonly copy: (picture: StoredPicture) => Promise<Canvas | undefined>;
}

/** Paints a part of a page as it looks on its board. */
export async function paintPage(
  context: SKRSContext2D,
  world: World,
  board: Board,
  page: Page,
  { area, scale, inkScale, copy }: Sight,
): Promise<void> {
  const { content } = page.log;
  const items = content.stacked();
  const means = { pictures: await picturesOn(items, world, copy), inkScale };
  context.scale(scale, scale);
  context.translate(-area.left, -area.top);
  const ground = content.background?.getColor() || board.backgroundColor;
  context.fillStyle = ground;
  context.fillRect(area.left, area.top, area.right - area.left, area.bottom - area.top);
  const grid = content.background?.getGrid() ?? board.backgroundGrid;
  if (STEP * scale >= CLOSEST_STEP) paintGrid(context, grid, area);
  for (const item of items) {
    for (const mark of marksOf(item, undefined, ground)) paint(context, mark, means);
  }
}

async function picturesOn(items: readonly Item[], world: World, copy: Sight['copy']) {
  const pictures = new Map<string, Canvas>();
  const images = imagesIn(items.map((item) => item.content));
  for (const uri of new Set(images.map((image) => image.getUri()))) {
    const stored = pictureAt(world, uri);
    const picture = stored && (await copy(stored));
    if (picture) pictures.set(uri, picture);
  }
  return pictures;
}

const GRID_COLORS = new Map([
  ['dot', '#8885'],
  ['square', '#8884'],
  ['graph', '#39f4'],
]);

function paintGrid(context: SKRSContext2D, grid: string, { left, top, right, bottom }: Rect) {
  const color = GRID_COLORS.get(grid);
  if (!color) return;
  context.fillStyle = color;
  const first = (from: number) => Math.ceil(from / STEP) * STEP;
  for (let x = first(left); x < right; x += STEP) {
    if (grid !== 'dot') context.fillRect(x - 1, top, 2, bottom - top);
    else for (let y = first(top); y < bottom; y += STEP) context.fillRect(x - 1.5, y - 1.5, 3, 3);
  }
  if (grid === 'dot') return;
  for (let y = first(top); y < bottom; y += STEP) context.fillRect(left, y - 1, right - left, 2);
}
