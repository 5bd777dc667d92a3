import type { NativeCanvasMode } from '#native/canvas/view';
import * as pb from '#protocol';
import { isOnBoard } from '../editing/bounds';
import { STICKER, THREAD } from '../markers/marker';
import { grabSelection } from '../selection/grab';
import type { Desk } from './desk';
import { Eraser } from './ink/eraser';
import { Laser } from './ink/laser';
import { Pen } from './ink/pen';
import { Lasso } from './lasso';
import { Line } from './objects/line';
import { ShapeTool } from './objects/shape';
import { Select } from './select';
import { MarkerTool } from './taps/marker';
import { Note } from './taps/note';
import { TextTool } from './taps/text';
import type { Tool, Touch } from './tool';

type Tools = { readonly [Mode in NativeCanvasMode]?: (desk: Desk) => Tool };

const { Kind } = pb.Shape;
const { MARKER, POINT_LASER } = pb.DrawPath.Brush;

const shape = (kind: pb.Shape.Kind) => (desk: Desk) => new ShapeTool(desk, kind);

/** They work on what is selected, or select something. */
const selecting: Tools = {
  kSelect: (desk) => new Select(desk),
  kLasso: (desk) => new Lasso(desk),
};

/** They need only a tap, for which nobody takes up a pencil. */
const tapping: Tools = {
  kText: (desk) => new TextTool(desk),
  kPostIt: (desk) => new Note(desk),
};

const shapes: Tools = {
  kShapeLine: (desk) => new Line(desk),
  kShapeArrow: (desk) => new Line(desk),
  kShapeRectangle: shape(Kind.RECTANGLE),
  kShapeEllipse: shape(Kind.ELLIPSE),
  kShapePolygon3: shape(Kind.POLYGON3),
  kShapePolygon4: shape(Kind.POLYGON4),
  kShapeRightTriangle: shape(Kind.RIGHTTRIANGLE),
  kShapeParallelogram: shape(Kind.PARALLELOGRAM),
  kShapeTrapezoid: shape(Kind.TRAPEZOID),
  kShapeStar: shape(Kind.STAR),
  kShapeRoundedRectangle: shape(Kind.ROUNDEDRECTANGLE),
  kShapeBarrel: shape(Kind.BARREL),
};

const pens: Tools = {
  kPen: (desk) => new Pen(desk),
  kMarker: (desk) => new Pen(desk, MARKER),
  // Nothing is recognized here: what is written or drawn stays as it is.
  kSmartText: (desk) => new Pen(desk),
  kSmartShape: (desk) => new Pen(desk),
};

/** They leave nothing on the page. */
const passing: Tools = {
  kLaser: (desk) => new Laser(desk),
  kPointLaser: (desk) => new Laser(desk, POINT_LASER),
  kEraser: (desk) => new Eraser(desk),
};

const marking: Tools = {
  kComment: (desk) => new MarkerTool(desk, THREAD),
  kSticker: (desk) => new MarkerTool(desk, STICKER),
};

/** What each mode begins at a touch. In all others the page is moved. */
const tools: Tools = { ...selecting, ...tapping, ...shapes, ...pens, ...passing, ...marking };

/** Comments and stickers lie above the page: they are also there for those who can't change it. */
export const placesMarkers = (mode: NativeCanvasMode): boolean => mode in marking;

/** There is nothing that it begins: whatever touches the page moves it. */
export const onlyMoves = (mode: NativeCanvasMode): boolean => !(mode in tools);

/** Whoever takes another tool is done with what is selected. */
export const selects = (mode: NativeCanvasMode): boolean => mode in selecting;

/** What was just made or pasted is selected, and can be put right before the next one is made. */
const keepsSelection = (mode: NativeCanvasMode): boolean =>
  mode in selecting || mode in tapping || mode in shapes || mode in pens;

/** Finds what a touch begins; nothing if it moves the page. */
export function chooseTool(desk: Desk, touch: Touch): Tool | undefined {
  // The other end of a pencil.
  const mode = touch.isEraser ? 'kEraser' : desk.look.canvasMode;
  const make = tools[mode];
  if (placesMarkers(mode)) return make?.(desk);
  if (desk.texts.isOpen) {
    // The touch only says that the text is done.
    desk.texts.close();
    if (!(mode in selecting)) return undefined;
  }
  const held = keepsSelection(mode) ? grabSelection(desk, touch) : undefined;
  const isLeftToPencil = touch.isFinger && desk.isPencilInUse;
  if (!held && isLeftToPencil && mode !== 'kSelect' && !(mode in tapping)) return undefined;
  // Beside a board that ends, nothing can be drawn.
  const isUseful = mode in selecting || isOnBoard(desk.bounds, touch.point);
  return held ?? (isUseful ? make?.(desk) : undefined);
}
