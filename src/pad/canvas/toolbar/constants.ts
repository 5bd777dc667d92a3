import { CanvasModes } from '#core';

/** Measures of the toolbar, in points. */
export const ITEM_SIZE = 44;
export const BRUSH_HEIGHT = 34;
export const ERASER_HEIGHT = 40;
export const DIVIDER_HEIGHT = 14;
export const SLIDER_WIDTH = 3;
export const SLIDER_HEIGHT = 22;

/** In the user's palette. */
export const MOST_COLORS = 15;

/** What the place under the last brush is for. */
export const BrushesRailActions = {
  ADD: 'add',
  /** A brush is being dragged, */
  DELETE: 'delete',
  /** held over the place, */
  DELETE_OPEN: 'delete-open',
  /** or dropped there. */
  DELETE_IN: 'delete-in',
} as const;
export type BrushesRailActions = (typeof BrushesRailActions)[keyof typeof BrushesRailActions];

/** Kinds of brushes, each called like the canvas mode that it brings. */
export const PaintToolTypes = {
  ERASER: CanvasModes.ERASER,
  PEN: CanvasModes.STROKE,
  MARKER: CanvasModes.MARKER,
} as const;
export type PaintToolTypes = (typeof PaintToolTypes)[keyof typeof PaintToolTypes];

/** Which of its two panels the toolbar has open. */
export const ToolModes = { NORMAL: 'normal', PAINT: 'paint' } as const;
export type ToolModes = (typeof ToolModes)[keyof typeof ToolModes];

export const NormalToolItems = {
  SELECT: 'select',
  TEXT: 'text',
  LASSO: 'lasso',
  LINE: 'line',
  SHAPE: 'shape',
  POSTIT: 'postIt',
  INSERT: 'insert',
  LASER: 'laser',
} as const;
export type NormalToolItems = (typeof NormalToolItems)[keyof typeof NormalToolItems];

export const ToolPopupModes = {
  LINE: 'line',
  SHAPE: 'shape',
  POSTIT: 'postIt',
  ERASER: 'eraser',
  LASER: 'laser',
} as const;
export type ToolPopupModes = (typeof ToolPopupModes)[keyof typeof ToolPopupModes];

export const ShapeTypes = {
  RECTANGLE: 'rectangle',
  /** Written so in every place that holds it. */
  ROUNDED_RECTANGLE: 'round_triangle',
  CIRCLE: 'circle',
  PARALLELOGRAM: 'parallelogram',
  TRIANGLE: 'triangle',
  TRAPEZOID: 'trapezoid',
  RHOMBUS: 'rhombus',
  STAR: 'star',
  RIGHT_TRIANGLE: 'right_triangle',
  BARREL: 'barrel',
} as const;
export type ShapeTypes = (typeof ShapeTypes)[keyof typeof ShapeTypes];

export const ArrowStyles = { NONE: 'none', SINGLE: 'single', DOUBLE: 'double' } as const;
export type ArrowStyles = (typeof ArrowStyles)[keyof typeof ArrowStyles];

export const LineStyles = { SOLID: 'solid', BREAK: 'break', DASH: 'dash', DOT: 'dot' } as const;
export type LineStyles = (typeof LineStyles)[keyof typeof LineStyles];

const nativeLineStyles = new Map<string, LineStyles>([
  ['kHeavyDashed', LineStyles.BREAK],
  ['kDashed', LineStyles.DASH],
  ['kDotted', LineStyles.DOT],
]);

/** The line that the canvas means by its own name. */
export const getLineStyle = (nativeName: string): LineStyles =>
  nativeLineStyles.get(nativeName) ?? LineStyles.SOLID;

export const LaserTypes = {
  LASER: CanvasModes.LASER,
  POINTLASER: CanvasModes.POINTLASER,
} as const;
export type LaserTypes = (typeof LaserTypes)[keyof typeof LaserTypes];

/** Names of theme colours, so that the light suits the theme. */
export const LaserColorTypes = {
  NONE: 'fill_1',
  RED: 'status_red',
  BLUE: 'plim_blue',
  GREEN: 'status_green',
} as const;
export type LaserColorTypes = (typeof LaserColorTypes)[keyof typeof LaserColorTypes];

export const PostitColors = [
  '#AFAFAF',
  '#AAFEF8',
  '#FFB5B5',
  '#A6D8FF',
  '#FF95C8',
  '#939BFF',
  '#FFF9B1',
  '#D5F692',
  '#FFDB5B',
  '#CA86FF',
] as const;

const modes = (...members: CanvasModes[]): ReadonlySet<string> => new Set(members);

/** A brush is in the hand. */
export const BrushCanvasModes = modes(CanvasModes.STROKE, CanvasModes.ERASER, CanvasModes.MARKER);
export const LaserCanvasModes = modes(CanvasModes.LASER, CanvasModes.POINTLASER);
/** Offered beside the brushes as well as among the other tools. */
export const BrushAdditionCanvasModes = modes(
  CanvasModes.LASER,
  CanvasModes.POINTLASER,
  CanvasModes.LASSO,
);
/** Closed shapes; lines are another tool. */
export const ShapeCanvasModes = modes(
  CanvasModes.SHAPE_RECTANGLE,
  CanvasModes.SHAPE_ROUNDED_RECTANGLE,
  CanvasModes.SHAPE_ELLIPSE,
  CanvasModes.SHAPE_PARALLELOGRAM,
  CanvasModes.SHAPE_POLYGON3,
  CanvasModes.SHAPE_TRAPEZOID,
  CanvasModes.SHAPE_POLYGON4,
  CanvasModes.SHAPE_STAR,
  CanvasModes.SHAPE_RIGHTTRIANGLE,
  CanvasModes.SHAPE_BARREL,
);
