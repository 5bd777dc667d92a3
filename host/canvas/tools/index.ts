import type { NativeCanvasMode } from '#native/canvas/view';
import * as pb from '#protocol';
import type { Desk } from './desk';
import { Eraser } from './eraser';
import { Laser } from './laser';
import { Lasso } from './lasso';
import { Line } from './line';
import { Note } from './note';
import { Pen } from './pen';
import { Select } from './select';
import { ShapeTool } from './shape';
import { TextTool } from './text';
import type { Tool } from './tool';

export type { Desk } from './desk';
export type { Tool, Touch } from './tool';

const { Kind } = pb.Shape;
const { MARKER } = pb.DrawPath.Brush;

const shape = (kind: pb.Shape.Kind) => (desk: Desk) => new ShapeTool(desk, kind);

/** What each mode begins at a touch. In all others the page is moved. */
export const tools: { readonly [Mode in NativeCanvasMode]?: (desk: Desk) => Tool } = {
  kSelect: (desk) => new Select(desk),
  kLasso: (desk) => new Lasso(desk),
  kPen: (desk) => new Pen(desk),
  kMarker: (desk) => new Pen(desk, MARKER),
  // Nothing is recognized here: what is written or drawn stays as it is.
  kSmartText: (desk) => new Pen(desk),
  kSmartShape: (desk) => new Pen(desk),
  kLaser: (desk) => new Laser(desk),
  kPointLaser: (desk) => new Laser(desk),
  kEraser: (desk) => new Eraser(desk),
  kText: (desk) => new TextTool(desk),
  kPostIt: (desk) => new Note(desk),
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

/** Tools that work on objects go on with what is selected; all others begin without a selection. */
export const keepsSelection = (mode: NativeCanvasMode): boolean =>
  /^k(Select|Lasso|Shape|PostIt|Text)/.test(mode);

/** Once a pencil is in use, fingers only touch what stands there. */
export const drawsWithPencil = (mode: NativeCanvasMode): boolean =>
  !/^k(Select|PostIt|Text)/.test(mode);
