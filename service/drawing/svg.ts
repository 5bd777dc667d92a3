/*
 * Writes a page, or only its landing view, as the text of an SVG picture. The background comes
 * first and the marks follow in their stacking order, so that later ones cover earlier ones. Each
 * mark goes through spell, which yields one element for it. The viewBox is the shown area in page
 * units, so marks keep their own coordinates and the viewer does the scaling.
 */
import { type Mark, marksOf, type Point, type Rect } from '#drawing';
import { escapeHtml } from '../http/html';
import type { Board } from '../records/boards';
import type { Page } from '../records/pages';
import { pictureAt } from '../records/pictures';
import type { World } from '../records/world';
import { asLine } from './as-line';
import { pageArea } from './page-area';

const PICTURE_WIDTH = 640;

/** The page as it looks on the board, or only its landing view. */
export function pagePicture(
  world: World,
  board: Board,
  page: Page,
  view: 'page' | 'landing',
): string {
  const area = view === 'landing' ? page.landing : pageArea(board, page);
  const [width, height] = [area.right - area.left, area.bottom - area.top];
  // The height follows the area's shape: 1600 by 900 becomes 640 by 360.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${PICTURE_WIDTH}" height="${Math.round((PICTURE_WIDTH * height) / width)}" viewBox="${area.left} ${area.top} ${width} ${height}" font-family="'Fira Sans', system-ui, sans-serif">
${background(board, area)}
${page.log.content
  .stacked()
  .flatMap((item) => marksOf(item).map((mark) => spell(mark, world)))
  .join('\n')}
</svg>`;
}

function background({ backgroundColor, backgroundGrid }: Board, area: Rect): string {
  const [width, height] = [area.right - area.left, area.bottom - area.top];
  const everywhere = `x="${area.left}" y="${area.top}" width="${width}" height="${height}"`;
  const color = `<rect ${everywhere} fill="${backgroundColor}"/>`;
  const step = 40;
  // A tile draws only its top and left edge, as its neighbours bring the other two.
  const tiles = {
    solid: '',
    dot: '<circle cx="2" cy="2" r="2" fill="#8885"/>',
    square: `<path d="M0 0H${step}M0 0V${step}" stroke="#8884" stroke-width="2"/>`,
    graph: `<path d="M0 0H${step}M0 0V${step}" stroke="#39f4" stroke-width="2"/>`,
  };
  const tile = tiles[backgroundGrid];
  // A plain ground needs no pattern, only the coloured rectangle.
  if (tile === '') return color;
  // The pattern counts from the page's origin, not from the area's corner: in an area that starts
  // at 50 the first line is at 80, so the grid stays in place under the marks in both views.
  return `<pattern id="grid" width="${step}" height="${step}" patternUnits="userSpaceOnUse">${tile}</pattern>
${color}<rect ${everywhere} fill="url(#grid)"/>`;
}

/**
 * Keeps one decimal, so 12.345 becomes 12.3 and long strokes stay short in the text.
 */
const round = (value: number) => Math.round(value * 10) / 10;
const spellPoints = (points: readonly Point[]) =>
  points.map(([x, y]) => `${round(x)},${round(y)}`).join(' ');

// Colours and texts come from users.
const safe = (text: string) => escapeHtml(text);

/**
 * SVG has another word for the centre.
 */
const ANCHORS = { start: 'start', center: 'middle', end: 'end' };

/**
 * The space at the start parts it from the attribute before, and an unturned mark gets nothing at
 * all.
 */
const turned = (angle: number, [x, y]: Point) =>
  angle === 0 ? '' : ` transform="rotate(${angle} ${round(x)} ${round(y)})"`;

function spell(mark: Mark, world: World): string {
  switch (mark.kind) {
    case 'area':
      // SVG fills with black where it finds no valid colour, so an empty one has to become "none".
      return `<polygon points="${spellPoints(mark.corners)}" fill="${safe(mark.fill) || 'none'}" stroke="${safe(mark.line) || 'none'}" stroke-width="${mark.lineWidth}" stroke-linejoin="round"/>`;
    case 'stroke':
      // asLine gives another mark, which is then spelled in its turn.
      return spell(asLine(mark), world);
    case 'line':
      return `<polyline points="${spellPoints(mark.points)}" fill="none" stroke="${safe(mark.color)}" stroke-width="${round(mark.width)}" stroke-linecap="round" stroke-linejoin="round"/>`;
    case 'image': {
      // SVG places pictures by their corner: a centre at 100 and a width of 40 give an x of 80.
      // The turn is still around the centre.
      const [x, y] = [mark.centre[0] - mark.width / 2, mark.centre[1] - mark.height / 2];
      const place = `x="${round(x)}" y="${round(y)}" width="${mark.width}" height="${mark.height}"${turned(mark.angle, mark.centre)}`;
      // A picture may load nothing from elsewhere.
      const own = /^data:image\/(png|jpeg|gif|webp);/.test(mark.uri) ? mark.uri : undefined;
      // A stored picture's preview wins over the mark's own data, and with neither a grey box
      // takes the place.
      const preview = pictureAt(world, mark.uri)?.preview ?? own;
      return preview
        ? `<image ${place} preserveAspectRatio="none" href="${safe(preview)}"/>`
        : `<rect ${place} fill="#D9DCE3"/>`;
    }
    case 'text': {
      const [x, y] = mark.at.map(round);
      return `<text x="${x}" y="${y}" font-size="${round(mark.size)}" fill="${safe(mark.color)}" text-anchor="${ANCHORS[mark.align]}"${turned(mark.angle, mark.at)}>${safe(mark.text)}</text>`;
    }
  }
}
