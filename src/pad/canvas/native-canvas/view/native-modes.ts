import { type CanvasModes, CanvasModes as modes } from '#core';
import type { NativeCanvasMode } from '#native/canvas/view';

/** The tool in the hand, as the native canvas calls it. */
export const NativeCanvasModes: Readonly<Record<CanvasModes | 'section', NativeCanvasMode | ''>> = {
  [modes.POINTER_SELECT]: 'kSelect',
  [modes.POINTER_PAN]: 'kPan',
  [modes.STROKE]: 'kPen',
  [modes.MARKER]: 'kMarker',
  [modes.LASER]: 'kLaser',
  [modes.POINTLASER]: 'kPointLaser',
  [modes.PIXEL_BRUSH]: 'kPen',
  [modes.SMART_TEXT]: 'kSmartText',
  [modes.SMART_SHAPE]: 'kSmartShape',
  [modes.SHAPE_LINE]: 'kShapeLine',
  [modes.SHAPE_ARROW]: 'kShapeArrow',
  [modes.SHAPE_RECTANGLE]: 'kShapeRectangle',
  [modes.SHAPE_ELLIPSE]: 'kShapeEllipse',
  [modes.SHAPE_POLYGON3]: 'kShapePolygon3',
  [modes.SHAPE_POLYGON4]: 'kShapePolygon4',
  [modes.SHAPE_RIGHTTRIANGLE]: 'kShapeRightTriangle',
  [modes.SHAPE_PARALLELOGRAM]: 'kShapeParallelogram',
  [modes.SHAPE_TRAPEZOID]: 'kShapeTrapezoid',
  [modes.SHAPE_STAR]: 'kShapeStar',
  [modes.SHAPE_ROUNDED_RECTANGLE]: 'kShapeRoundedRectangle',
  [modes.SHAPE_BARREL]: 'kShapeBarrel',
  [modes.ERASER]: 'kEraser',
  [modes.LASSO]: 'kLasso',
  [modes.TEXT]: 'kText',
  [modes.POST_IT]: 'kPostIt',
  [modes.COMMENT]: 'kComment',
  [modes.STICKER]: 'kSticker',
  section: 'kSection',
  [modes.NONE]: '',
};

/** Without a tool of its own, the hand moves the page. */
export const getNativeCanvasMode = (mode: CanvasModes | 'section'): NativeCanvasMode =>
  NativeCanvasModes[mode] || 'kPan';
