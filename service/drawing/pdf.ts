import { PDFDocument, type SKRSContext2D } from '@napi-rs/canvas';
import { pictureScale } from '#drawing';
import { smallCopy } from '../pictures/small-copy';
import type { Board } from '../records/boards';
import type { World } from '../records/world';
import { pageArea } from './page-area';
import { paintPage } from './paint-page';

/** Width of a sheet, in points. */
const SHEET_WIDTH = 842;
/** Of the ink, for each point of the sheet: printers are no finer. */
const PIXELS = 4;
/** A picture that fills a sheet is sharp on paper. */
const PICTURE_SIDE = 2 * SHEET_WIDTH;

/** One sheet for each page of the board. */
export async function boardPdf(world: World, board: Board): Promise<Uint8Array> {
  const pdf = new PDFDocument({ title: board.name, encodingQuality: 85 });
  for (const page of board.pages) {
    const area = pageArea(board, page);
    const scale = pictureScale(area, SHEET_WIDTH);
    const size = [(area.right - area.left) * scale, (area.bottom - area.top) * scale] as const;
    // It is declared as a browser's context, which knows other pictures.
    const sheet = pdf.beginPage(...size) as unknown as SKRSContext2D;
    await paintPage(sheet, world, board, page, {
      area,
      scale,
      inkScale: PIXELS * scale,
      copy: ({ bytes }) => smallCopy(bytes, PICTURE_SIDE),
    });
    pdf.endPage();
  }
  return pdf.close();
}
