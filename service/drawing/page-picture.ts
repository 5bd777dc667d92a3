import { createCanvas } from '@napi-rs/canvas';
import { pictureScale } from '#drawing';
import { smallCopy } from '../pictures/small-copy';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';
import type { StoredPicture } from '../records/pictures';
import type { World } from '../records/world';
import { pageArea } from './page-area';
import { paintPage } from './paint-page';

/** Sharp on the cards of a tablet, which show it at half the size. */
const WIDTH = 960;

interface Painted {
  readonly version: string;
  readonly bytes: Promise<Uint8Array>;
}

/** The last ones: everybody who has the board open asks for them. */
const painted = { page: new WeakMap<Page, Painted>(), landing: new WeakMap<Page, Painted>() };

/** The page as it looks on the board, or only its landing view, as a WebP picture. */
export function pagePicture(
  world: World,
  board: Board,
  page: Page,
  view: 'page' | 'landing',
): Promise<Uint8Array> {
  const area = view === 'landing' ? page.landing : pageArea(board, page);
  const version = JSON.stringify([page.version, area, board.backgroundColor, board.backgroundGrid]);
  const known = painted[view].get(page);
  if (known?.version === version) return known.bytes;
  const scale = pictureScale(area, WIDTH);
  const pixels = (length: number) => Math.max(Math.round(length * scale), 1);
  const canvas = createCanvas(pixels(area.right - area.left), pixels(area.bottom - area.top));
  const sight = { area, scale, copy: copyOf };
  const bytes = paintPage(canvas.getContext('2d'), world, board, page, sight).then(() =>
    canvas.encode('webp', 85),
  );
  painted[view].set(page, { version, bytes });
  return bytes;
}

const copyOf = ({ preview }: StoredPicture) =>
  smallCopy(Buffer.from(preview.slice(preview.indexOf(',') + 1), 'base64'), WIDTH);
