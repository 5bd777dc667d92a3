/*
 * Pure rules for remembering the tool in the hand and the one before it. toolOf describes a tool,
 * and withTool folds it into the history, returning the same object when nothing counts as a
 * change.
 */
import { CanvasModes } from '#core';
import { SidePanelCanvasModes } from '../../../accessors';
import { BrushCanvasModes, ShapeCanvasModes } from '../constants';

export interface Tool {
  readonly mode: CanvasModes | 'section';
  /** Of brushes only. */
  readonly selectBrushId: string | null;
}

export interface ToolHistory {
  readonly current: Tool;
  readonly previous: Tool;
}

export const toolOf = (mode: Tool['mode'], brushId: string): Tool => ({
  mode,
  selectBrushId: BrushCanvasModes.has(mode) ? brushId : null,
});

/**
 * Two brushes are compared by id, whatever their modes; everything else by mode.
 */
const isSame = (one: Tool, other: Tool) =>
  one.selectBrushId && other.selectBrushId
    ? one.selectBrushId === other.selectBrushId
    : one.mode === other.mode;

/** Another brush counts as another tool, another kind of shape doesn't. Comments are no tool. */
export function withTool(history: ToolHistory, tool: Tool): ToolHistory {
  const { current } = history;
  if (tool.mode === CanvasModes.NONE || SidePanelCanvasModes.has(tool.mode)) return history;
  if (isSame(tool, current)) return history;
  const areShapes = ShapeCanvasModes.has(tool.mode) && ShapeCanvasModes.has(current.mode);
  // Text, star, rectangle leaves text as the previous tool, not the star.
  return { current: tool, previous: areShapes ? history.previous : current };
}
