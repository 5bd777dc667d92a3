/*
 * Works out which toolbar item to mark from the canvas mode alone, except that an open import
 * modal wins over whatever mode the canvas is in; the mode sets are asked before the table.
 */
import { CanvasModes } from '#core';
import { useCanvasMode, useImportModalVisible } from '../../../accessors';
import { NormalToolItems as Items, LaserCanvasModes, ShapeCanvasModes } from '../constants';

/**
 * Lines and arrows share one item. A mode without an entry gives undefined at run time, though the
 * type doesn't show it, and then no item is marked.
 */
const itemsOfModes: Readonly<Record<string, Items>> = {
  [CanvasModes.POINTER_SELECT]: Items.SELECT,
  [CanvasModes.TEXT]: Items.TEXT,
  [CanvasModes.LASSO]: Items.LASSO,
  [CanvasModes.SHAPE_LINE]: Items.LINE,
  [CanvasModes.SHAPE_ARROW]: Items.LINE,
  [CanvasModes.POST_IT]: Items.POSTIT,
};

/** The tool that is in the hand, whoever put it there. */
export function useItemInHand(): Items | undefined {
  const { canvasMode } = useCanvasMode();
  const { importModalVisible } = useImportModalVisible();
  if (importModalVisible) return Items.INSERT;
  if (ShapeCanvasModes.has(canvasMode)) return Items.SHAPE;
  if (LaserCanvasModes.has(canvasMode)) return Items.LASER;
  return itemsOfModes[canvasMode];
}
