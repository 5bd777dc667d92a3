/*
 * Answers questions about the mode in hand by passing them to the brush or tool helper that fits.
 * Both colour questions go through `colorizable`, so they agree on which modes have a colour.
 */
import {
  asBrushOf,
  asColorizableBrush,
  type BrushOf,
  type BrushType,
  brushColorProps,
  type ColorProps,
  type ToolbarBrush,
} from './brushes';
import { asColorizableTool, asToolOf, type ToolbarTool, type ToolOf, type ToolType } from './tools';

/** What the user has in hand. */
export type ToolbarMode =
  { type: 'brush'; brush: ToolbarBrush } | { type: 'tool'; tool: ToolbarTool };

/**
 * The eraser gives undefined, as it is not among the colourable brushes.
 */
const colorizable = (mode: ToolbarMode) =>
  mode.type === 'brush' ? asColorizableBrush(mode.brush) : asColorizableTool(mode.tool);

/** None for what has no colour. */
export function modeColorProps(mode: ToolbarMode): ColorProps | undefined {
  if (!colorizable(mode)) return undefined;
  return mode.type === 'brush' ? brushColorProps(mode.brush) : { type: 'custom' };
}

/**
 * Undefined for a mode that takes no colour, but also where no colour is set; modeColorProps tells
 * the two apart.
 */
export const modeColor = (mode: ToolbarMode): string | undefined => colorizable(mode)?.color;

export const modeAsBrushOf = <Type extends BrushType>(
  mode: ToolbarMode,
  type: Type,
): BrushOf<Type> | undefined => (mode.type === 'brush' ? asBrushOf(mode.brush, type) : undefined);

export const modeAsToolOf = <Type extends ToolType>(
  mode: ToolbarMode,
  type: Type,
): ToolOf<Type> | undefined => (mode.type === 'tool' ? asToolOf(mode.tool, type) : undefined);

/** Tells one mode from another: brushes by their identifier, tools by their type. */
export const modeId = (mode: ToolbarMode): string =>
  mode.type === 'brush' ? `brush-${mode.brush.id}` : `tool-${mode.tool.type}`;
