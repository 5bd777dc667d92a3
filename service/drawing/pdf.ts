import { type Canvas, PDFDocument, type SKRSContext2D } from '@napi-rs/canvas';
import { type Item, imagesIn, marksOf } from '#drawing';
import { smallCopy } from '../pictures/small-copy';
import type { Board } from '../records/boards';
import { pictureAt } from '../records/pictures';
import type { World } from '../records/world';
import { pageArea } from './page-area';
import { paint } from './paint';

/** Width of a sheet, in points. */
const SHEET_WIDTH = 842;
/** A picture that fills a sheet is sharp on paper. */
const PICTURE_SIDE = 2 * SHEET_WIDTH;

/** One sheet for each page of the board. */
export async function boardPdf(world: World, board: Board): Promise<Uint8Array> {
  const pdf = new PDFDocument({ title: board.name, encodingQuality: 85 });
  for (const page of board.pages) {
    const area = pageArea(board, page);
    const items = page.log.content.stacked();
    const pictures = await picturesOf(world, items);
    const scale = SHEET_WIDTH / (area.right - area.left);
    const height = (area.bottom - area.top) * scale;
    // It is declared as a browser's context, which knows other pictures.
    const sheet = pdf.beginPage(SHEET_WIDTH, height) as unknown as SKRSContext2D;
    sheet.fillStyle = board.backgroundColor;
    sheet.fillRect(0, 0, SHEET_WIDTH, height);
    sheet.scale(scale, scale);
    sheet.translate(-area.left, -area.top);
    for (const item of items) for (const mark of marksOf(item)) paint(sheet, mark, pictures);
    pdf.endPage();
  }
  return pdf.close();
}

async function picturesOf(world: World, items: readonly Item[]) {
  const pictures = new Map<string, Canvas>();
  const images = imagesIn(items.map((item) => item.content));
  for (const uri of new Set(images.map((image) => image.getUri()))) {
    const stored = pictureAt(world, uri);
    const copy = stored && (await smallCopy(stored.bytes, PICTURE_SIDE));
    if (copy) pictures.set(uri, copy);
  }
  return pictures;
}
