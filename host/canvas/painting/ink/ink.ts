import { addStroke, directionOf, type Mark } from '#drawing';
import { fontOf } from './font';

type Context = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;
type MarkOf<Kind extends Mark['kind']> = Extract<Mark, { kind: Kind }>;

/** Gives the image at an address, to be shown so many pixels wide, once it is there. */
export type TakeImage = (uri: string, width: number) => ImageBitmap | 'broken' | undefined;

/** Paints on a canvas that is set to the page's units; `scale` tells the pixels for each. */
export function paint(
  context: Context,
  marks: readonly Mark[],
  scale: number,
  takeImage: TakeImage = () => undefined,
): void {
  for (const mark of marks) {
    if (mark.kind === 'stroke') paintStroke(context, mark, scale);
    else if (mark.kind === 'line') paintLine(context, mark);
    else if (mark.kind === 'area') paintArea(context, mark);
    else if (mark.kind === 'image') paintImage(context, mark, scale, takeImage);
    else paintText(context, mark);
  }
}

function paintStroke(context: Context, mark: MarkOf<'stroke'>, scale: number) {
  const path = keptPathOf(mark, scale);
  if (!path) {
    context.beginPath();
    addStroke(context, mark, scale);
  }
  if (mark.pressures.length === 0) {
    drawLine(context, path, mark.color, mark.width);
    return;
  }
  context.fillStyle = mark.color;
  if (path) context.fill(path);
  else context.fill();
}

const paintLine = (context: Context, { points, color, width }: MarkOf<'line'>) =>
  drawLine(context, straight(points), color, width);

function paintArea(context: Context, { corners, fill, line, lineWidth }: MarkOf<'area'>) {
  const path = straight(corners);
  path.closePath();
  if (fill) {
    context.fillStyle = fill;
    context.fill(path);
  }
  if (line && lineWidth > 0) drawLine(context, path, line, lineWidth);
}

/** Without a path it is the context's own. */
function drawLine(context: Context, path: Path2D | undefined, color: string, width: number) {
  context.strokeStyle = color;
  context.lineWidth = width;
  context.lineCap = 'round';
  context.lineJoin = 'round';
  if (path) context.stroke(path);
  else context.stroke();
}

function straight(points: readonly (readonly [number, number])[]): Path2D {
  const path = new Path2D();
  for (const point of points) path.lineTo(...point);
  return path;
}

function paintText(context: Context, mark: MarkOf<'text'>) {
  context.font = `${mark.size}px ${fontOf(mark.family)}`;
  context.textAlign = mark.align;
  context.direction = directionOf(mark.text);
  // Letters keep their places in the line whatever the zoom.
  context.textRendering = 'geometricPrecision';
  context.fillStyle = mark.color;
  turned(context, mark.at, mark.angle, () => context.fillText(mark.text, 0, 0));
}

function paintImage(
  context: Context,
  { uri, centre, width, height, angle }: MarkOf<'image'>,
  scale: number,
  takeImage: TakeImage,
) {
  const image = takeImage(uri, width * scale);
  turned(context, centre, angle, () => {
    const frame = [-width / 2, -height / 2, width, height] as const;
    if (image instanceof ImageBitmap) {
      context.imageSmoothingQuality = 'high';
      context.drawImage(image, ...frame);
    } else {
      paintPlaceholder(context, frame, image === 'broken');
    }
  });
}

/** An empty picture, crossed out if it will never come. */
function paintPlaceholder(
  context: Context,
  [left, top, width, height]: readonly [number, number, number, number],
  isBroken: boolean,
) {
  context.fillStyle = '#8883';
  context.fillRect(left, top, width, height);
  const side = Math.min(width, height, 240) / 4;
  const line = { color: '#8889', width: side / 12 };
  const hills = straight([
    [-side, side * 0.7],
    [-side * 0.35, -side * 0.1],
    [0, side * 0.3],
    [side * 0.3, 0],
    [side, side * 0.7],
  ]);
  const frame = new Path2D();
  frame.roundRect(-side, -side * 0.7, side * 2, side * 1.4, side / 8);
  drawLine(context, frame, line.color, line.width);
  drawLine(context, hills, line.color, line.width);
  if (isBroken) {
    const cross = straight([
      [-side, side],
      [side, -side],
    ]);
    drawLine(context, cross, line.color, line.width);
  }
}

/** Browsers are slow to clear away what this saves: most marks do without it. */
function turned(
  context: Context,
  [x, y]: readonly [number, number],
  angle: number,
  draw: () => void,
) {
  context.save();
  context.translate(x, y);
  context.rotate((angle * Math.PI) / 180);
  try {
    draw();
  } finally {
    context.restore();
  }
}

/** Each takes some kilobytes, and browsers are slow to clear them away. */
const MOST_PATHS = 2000;
let pathCount = 0;
let paths = new WeakMap<Mark, { readonly scale: number; readonly path?: Path2D }>();

/**
 * Only of what is painted at one scale for the second time: it lies in a tile that changes, or in several.
 * Most strokes are painted once.
 */
function keptPathOf(mark: MarkOf<'stroke'>, scale: number): Path2D | undefined {
  const known = paths.get(mark);
  if (known?.scale !== scale) {
    paths.set(mark, { scale });
    return undefined;
  }
  if (known.path) return known.path;
  if (pathCount === MOST_PATHS) {
    paths = new WeakMap();
    pathCount = 0;
  }
  pathCount += 1;
  const path = new Path2D();
  addStroke(path, mark, scale);
  paths.set(mark, { scale, path });
  return path;
}
