/** The tool in hand on the canvas. */
export const CanvasModes = {
  NONE: 'none',
  STROKE: 'stroke',
  ERASER: 'eraser',
  COMMENT: 'comment',
  STICKER: 'sticker',
  MARKER: 'pen/marker',
  LASER: 'pen/laser',
  POINTLASER: 'pen/pointLaser',
  SMART_TEXT: 'smart/text',
  TEXT: 'text',
  POST_IT: 'postit',
  SMART_SHAPE: 'smart/shape',
  SHAPE_POLYGON3: 'shape/polygon3',
  SHAPE_RECTANGLE: 'shape/rectangle',
  SHAPE_RIGHTTRIANGLE: 'shape/right_triangle',
  SHAPE_PARALLELOGRAM: 'shape/parallelogram',
  SHAPE_TRAPEZOID: 'shape/trapezoid',
  SHAPE_STAR: 'shape/star',
  SHAPE_ROUNDED_RECTANGLE: 'shape/rounded_rectangle',
  SHAPE_BARREL: 'shape/barrel',
  SHAPE_ELLIPSE: 'shape/ellipse',
  SHAPE_POLYGON4: 'shape/polygon4',
  SHAPE_LINE: 'shape/line',
  SHAPE_ARROW: 'shape/arrow',
  POINTER_SELECT: 'pointer/select',
  POINTER_PAN: 'pointer/pan',
  LASSO: 'lasso',
  PIXEL_BRUSH: 'pen/pixel_brush',
} as const;
/**
 * The union of the values, not of the keys: a mode is 'pen/marker', never MARKER. It rests on `as
 * const` above, without which the values would widen to string and any text would pass as a mode.
 */
export type CanvasModes = (typeof CanvasModes)[keyof typeof CanvasModes];

/** What the user is choosing a view of the canvas for. */
export const PendingViewTypes = {
  ADDFRAME: 'addFrame',
  EDITFRAME: 'editFrame',
  LANDINGVIEW: 'landingView',
} as const;
/**
 * Shares its name with the object, so one import serves as value and as type. An entry added to
 * the object joins this union by itself.
 */
export type PendingViewTypes = (typeof PendingViewTypes)[keyof typeof PendingViewTypes];
