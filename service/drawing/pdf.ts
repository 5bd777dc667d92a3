import { type Mark, marksOf, type Point, type Rect } from '#drawing';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';
import { asLine } from './as-line';
import { pageArea } from './page-area';

/** Width of a sheet, in points. */
const SHEET_WIDTH = 842;

/** One sheet for each page of the board. */
export function boardPdf(board: Board): Uint8Array {
  const sheets = board.pages.map((page) => sheet(board, page));
  const firstSheet = 4;
  const kids = sheets.map((_, index) => `${firstSheet + 2 * index} 0 R`).join(' ');
  return assemble([
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${sheets.length} >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
    ...sheets.flatMap(({ height, content }, index) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${SHEET_WIDTH} ${height}] /Resources << /Font << /F 3 0 R >> >> /Contents ${firstSheet + 2 * index + 1} 0 R >>`,
      `<< /Length ${Buffer.byteLength(content, 'latin1')} >>\nstream\n${content}\nendstream`,
    ]),
  ]);
}

/** Numbers the objects and adds the table that tells where each begins. */
function assemble(objects: readonly string[]): Uint8Array {
  const parts = ['%PDF-1.4\n'];
  const offsets: number[] = [];
  let length = parts[0]?.length ?? 0;
  for (const [index, object] of objects.entries()) {
    const part = `${index + 1} 0 obj\n${object}\nendobj\n`;
    offsets.push(length);
    parts.push(part);
    length += part.length;
  }
  const entries = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`);
  parts.push(`xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${entries.join('')}`);
  parts.push(
    `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${length}\n%%EOF\n`,
  );
  return Buffer.from(parts.join(''), 'latin1');
}

function sheet(board: Board, page: Page) {
  const area = pageArea(board, page);
  const scale = SHEET_WIDTH / (area.right - area.left);
  const height = number((area.bottom - area.top) * scale);
  const items = page.log.content.stacked();
  const marks = items.flatMap((item) => marksOf(item).map((mark) => spell(mark, area, scale)));
  const ground = `${color(board.backgroundColor)} rg 0 0 ${SHEET_WIDTH} ${height} re f`;
  return { height, content: [ground, '1 J 1 j', ...marks].join('\n') };
}

function spell(mark: Mark, area: Rect, scale: number): string {
  // Sheets are measured from their lower edge.
  const at = ([x, y]: Point) =>
    `${number((x - area.left) * scale)} ${number((area.bottom - y) * scale)}`;
  const path = (points: readonly Point[]) =>
    points.map((point, index) => `${at(point)} ${index === 0 ? 'm' : 'l'}`).join(' ');
  switch (mark.kind) {
    case 'area': {
      const hasLine = mark.line !== '' && mark.lineWidth > 0;
      const fill = mark.fill === '' ? '' : `${color(mark.fill)} rg `;
      const line = hasLine ? `${color(mark.line)} RG ${number(mark.lineWidth * scale)} w ` : '';
      const paint = fill && line ? 'b' : fill ? 'f' : line ? 's' : 'n';
      return `${fill}${line}${path(mark.corners)} ${paint}`;
    }
    case 'stroke':
      return spell(asLine(mark), area, scale);
    case 'line':
      return `${color(mark.color)} RG ${number(mark.width * scale)} w ${path(mark.points)} S`;
    case 'image':
      // Its place only: the file would have to hold the picture in another form.
      return `${color('#D9DCE3')} rg ${path(cornersOf(mark))} f`;
    case 'text': {
      const radians = (mark.angle * Math.PI) / 180;
      const [cos, sin] = [number(Math.cos(radians)), number(Math.sin(radians))];
      return `BT ${color(mark.color)} rg /F ${number(mark.size * scale)} Tf ${cos} ${-sin} ${sin} ${cos} ${at(mark.at)} Tm (${text(mark.text)}) Tj ET`;
    }
  }
}

function cornersOf({ centre, width, height, angle }: Extract<Mark, { kind: 'image' }>): Point[] {
  const radians = (angle * Math.PI) / 180;
  const [cos, sin] = [Math.cos(radians), Math.sin(radians)];
  const corners = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ] as const;
  return corners.map(([x, y]) => {
    const [alongX, alongY] = [(x * width) / 2, (y * height) / 2];
    return [centre[0] + alongX * cos - alongY * sin, centre[1] + alongX * sin + alongY * cos];
  });
}

const number = (value: number) => Math.round(value * 100) / 100;

/** Letters outside the font's alphabet become question marks. */
const text = (value: string) =>
  value.replace(/[^\u0020-\u007e\u00a0-\u00ff]/g, '?').replace(/[\\()]/g, '\\$&');

/** Parts of red, green and blue; what lets the ground through is drawn lighter. */
function color(value: string): string {
  const digits = value.replace('#', '');
  const long = digits.length < 6 ? [...digits].map((digit) => digit + digit).join('') : digits;
  const part = (index: number, missing: number) => {
    const parsed = Number.parseInt(long.slice(2 * index, 2 * index + 2), 16);
    return Number.isNaN(parsed) ? missing : parsed / 255;
  };
  const opacity = part(3, 1);
  return [0, 1, 2].map((index) => number(1 - (1 - part(index, 0)) * opacity)).join(' ');
}
