/*
 * Holds the starting settings of each tool type and hands them out as copies, so a caller may
 * change its tool without touching the table.
 */
import type { ToolbarTool, ToolOf, ToolType } from '../tools';
import { BLACK } from './default-brushes';

const defaultTools: { readonly [Type in ToolType]: Readonly<ToolOf<Type>> } = {
  hand: { type: 'hand' },
  select: { type: 'select', mode: 'select' },
  shape: { type: 'shape', mode: 'ellipse', color: '#a6d2ff' },
  postit: { type: 'postit', color: '#ffd260' },
  text: { type: 'text', fontSize: 'body', color: BLACK },
  lasso: { type: 'lasso' },
  line: { type: 'line', arrow: 'none', color: BLACK },
  import: { type: 'import' },
  section: { type: 'section', color: '#ffffff' },
};

/**
 * Checks own keys only: a stored type 'constructor' is refused, though every object inherits that
 * name.
 */
export const isToolType = (type: unknown): type is ToolType =>
  typeof type === 'string' && Object.hasOwn(defaultTools, type);

/**
 * A known type always gives a tool; for arbitrary text the caller must expect undefined.
 */
export function getDefaultTool<Type extends ToolType>(type: Type): ToolOf<Type>;
export function getDefaultTool(type: string): ToolbarTool | undefined;
export function getDefaultTool(type: string): ToolbarTool | undefined {
  return isToolType(type) ? { ...defaultTools[type] } : undefined;
}
