/*
 * Translates choices made in the toolbar into what the native canvas understands. A shape goes two
 * ways, as a mode through the store and as a message to the canvas, while arrow style and note
 * colour go as messages alone. Each setter fills in just one field, so it leaves the other
 * settings as they are.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import { CanvasModes, makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import * as pb from '#protocol';
import { updateCanvasMode } from '../../accessors';
import { ArrowStyles, ShapeTypes } from './constants';

const { Shape, ArrowStyle } = pb.ToolbarConfigs;

/** Each shape as canvas mode and as setting of the canvas. */
export const shapes = {
  [ShapeTypes.RECTANGLE]: [CanvasModes.SHAPE_RECTANGLE, Shape.RECTANGLE],
  [ShapeTypes.ROUNDED_RECTANGLE]: [CanvasModes.SHAPE_ROUNDED_RECTANGLE, Shape.ROUNDEDRECTANGLE],
  [ShapeTypes.CIRCLE]: [CanvasModes.SHAPE_ELLIPSE, Shape.ELLIPSE],
  [ShapeTypes.PARALLELOGRAM]: [CanvasModes.SHAPE_PARALLELOGRAM, Shape.PARALLELOGRAM],
  [ShapeTypes.TRIANGLE]: [CanvasModes.SHAPE_POLYGON3, Shape.POLYGON3],
  [ShapeTypes.TRAPEZOID]: [CanvasModes.SHAPE_TRAPEZOID, Shape.TRAPEZOID],
  [ShapeTypes.RHOMBUS]: [CanvasModes.SHAPE_POLYGON4, Shape.POLYGON4],
  [ShapeTypes.STAR]: [CanvasModes.SHAPE_STAR, Shape.STAR],
  [ShapeTypes.RIGHT_TRIANGLE]: [CanvasModes.SHAPE_RIGHTTRIANGLE, Shape.RIGHTTRIANGLE],
  [ShapeTypes.BARREL]: [CanvasModes.SHAPE_BARREL, Shape.BARREL],
} as const satisfies Record<ShapeTypes, readonly [CanvasModes, pb.ToolbarConfigs.Shape]>;

/**
 * useSetLineArrowStyle looks up any ArrowStyles here, so a new style needs its entry too.
 */
export const arrowStyles = {
  [ArrowStyles.NONE]: ArrowStyle.NONE,
  [ArrowStyles.SINGLE]: ArrowStyle.SINGLE,
  [ArrowStyles.DOUBLE]: ArrowStyle.DOUBLE,
} as const;

/** Settings that no canvas mode carries. The canvas keeps its own for what is left out. */
export function sendToolbarConfigs(configs: pb.ToolbarConfigs): void {
  // The message is bytes and the module is given text, hence the base64.
  canvasModule.setToolbarConfigs(base64Encode(configs.serializeBinary()));
}

/**
 * Mode and shape come from the same row of the table, so the two cannot disagree: CIRCLE sets
 * SHAPE_ELLIPSE in the store and sends Shape.ELLIPSE.
 */
export const useSetCanvasShapeType = makePerformer((store, type: ShapeTypes) => {
  const [mode, shape] = shapes[type];
  updateCanvasMode(store, mode);
  sendToolbarConfigs(new pb.ToolbarConfigs().setShapeType(shape));
});

export const useSetLineArrowStyle = makePerformer((_, style: ArrowStyles) =>
  sendToolbarConfigs(new pb.ToolbarConfigs().setLineArrowStyle(arrowStyles[style])),
);

export const useSetPostitColor = makePerformer((_, color: string) =>
  sendToolbarConfigs(new pb.ToolbarConfigs().setPostItBgColor(color)),
);

/**
 * Goes straight to the canvas and leaves the store alone. True erases the strokes, false the
 * canvas as a whole.
 */
export const useClearCanvas = makePerformer((_, strokesOnly: boolean) =>
  strokesOnly ? canvasModule.eraseStrokes() : canvasModule.eraseCanvas(),
);
