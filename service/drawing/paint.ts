/*
 * Draws marks one at a time on a canvas context that the caller has already scaled and moved to
 * the page's units. Pictures must be loaded beforehand, since paint only looks them up and waits
 * for nothing. The helpers share the context's current path: follow or addStroke lays it, and
 * drawLine or a fill then uses it. The font is registered once, when the module loads, so that
 * text can name it.
 */
import { fileURLToPath } from 'node:url';
import { type Canvas, GlobalFonts, type SKRSContext2D } from '@napi-rs/canvas';
import { addStroke, directionOf, type Mark, type Point } from '#drawing';
import { asLine } from './as-line';

const FONT = 'Fira Sans';
const fontFile = import.meta.resolve('@fontsource/fira-sans/files/fira-sans-latin-400-normal.woff');
GlobalFonts.registerFromPath(fileURLToPath(fontFile), FONT);

interface Means {
  readonly pictures: ReadonlyMap<string, Canvas>;
  /** Pixels for each unit with which ink is as on the canvas; without them it is as in small pictures. */
  readonly inkScale?: number | undefined;
}

/** Paints a mark where the context's units are those of the page. */
export function paint(context: SKRSContext2D, mark: Mark, { pictures, inkScale }: Means): void {
  switch (mark.kind) {
    case 'stroke':
      // Without a scale the stroke comes back through paint as the mark that asLine makes of it.
      if (inkScale) paintInk(context, mark, inkScale);
      else paint(context, asLine(mark), { pictures });
      break;
    case 'line':
      follow(context, mark.points);
      drawLine(context, mark.color, mark.width);
      break;
    case 'area':
      follow(context, mark.corners);
      context.closePath();
      // A canvas ignores a colour it can't parse, so an empty one would leave the fill of the mark
      // before.
      context.fillStyle = mark.fill || 'transparent';
      context.fill();
      if (mark.line) drawLine(context, mark.line, mark.lineWidth);
      break;
    case 'image': {
      const { width, height } = mark;
      const picture = pictures.get(mark.uri);
      turn(context, mark.centre, mark.angle, () => {
        context.fillStyle = '#D9DCE3';
        // The origin is now the centre, so the corner of a picture of 200 by 100 lies at -100,
        // -50. A picture that isn't in the map leaves a grey box of the same size.
        if (picture) context.drawImage(picture, -width / 2, -height / 2, width, height);
        else context.fillRect(-width / 2, -height / 2, width, height);
      });
      break;
    }
    case 'text':
      context.font = `${mark.size}px "${mark.family || FONT}", sans-serif`;
      context.textAlign = mark.align;
      // The sides that "start" and "end" stand for depend on the direction, so it must be set
      // before the text is drawn.
      context.direction = directionOf(mark.text);
      context.fillStyle = mark.color;
      turn(context, mark.at, mark.angle, () => context.fillText(mark.text, 0, 0));
      break;
  }
}

function paintInk(context: SKRSContext2D, mark: Extract<Mark, { kind: 'stroke' }>, scale: number) {
  context.beginPath();
  addStroke(context, mark, scale);
  // Without pressures the path is the middle of the line and gets its width here; with them it is
  // an outline to be filled.
  if (mark.pressures.length === 0) return drawLine(context, mark.color, mark.width);
  context.fillStyle = mark.color;
  context.fill();
}

function follow(context: SKRSContext2D, points: readonly Point[]) {
  context.beginPath();
  // After beginPath the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) context.lineTo(x, y);
}

function drawLine(context: SKRSContext2D, color: string, width: number) {
  // A canvas ignores a width of zero and would stroke with the one set before.
  if (width <= 0) return;
  context.strokeStyle = color;
  context.lineWidth = width;
  context.lineCap = 'round';
  context.lineJoin = 'round';
  context.stroke();
}

/**
 * Angles are in degrees, so 90 becomes half of pi. Saving and restoring keeps the turn from
 * reaching the marks painted later.
 */
function turn(context: SKRSContext2D, [x, y]: Point, angle: number, draw: () => void) {
  context.save();
  context.translate(x, y);
  context.rotate((angle * Math.PI) / 180);
  draw();
  context.restore();
}
