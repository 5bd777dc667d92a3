/*
 * Defines the tools of a toolbar as a union told apart by `type`, along with the values their
 * settings may take. The constant objects and lists are the source: the types are derived from
 * them, so values and types cannot drift apart. Code that holds some tool narrows it with
 * `asToolOf` and changes it with `mapTool`, which leaves the given tool as it was.
 */
import type { TextFontSize } from './fonts';

export const toolType = {
  Hand: 'hand',
  Select: 'select',
  Shape: 'shape',
  PostIt: 'postit',
  Text: 'text',
  Lasso: 'lasso',
  Line: 'line',
  Import: 'import',
  Section: 'section',
} as const;
export type ToolType = (typeof toolType)[keyof typeof toolType];
/**
 * `asColorizableTool` goes by this list, so sticky notes and sections are left out although they
 * have a colour too.
 */
export const colorizableToolTypes = ['line', 'shape', 'text'] as const;

/** What a toolbar always offers, and what can be added to it. */
interface ToolTypes {
  readonly fixed: readonly ToolType[];
  readonly extra: readonly ToolType[];
}

/**
 * There is no hand here, and nothing can be added.
 */
export const primaryToolTypes: ToolTypes = {
  fixed: ['select', 'text', 'lasso', 'line', 'shape', 'postit', 'section', 'import'],
  extra: [],
};

/**
 * Both lists together name each of the nine tool types once.
 */
export const secondaryToolTypes: ToolTypes = {
  fixed: ['hand', 'select', 'shape'],
  extra: ['postit', 'text', 'lasso', 'line', 'section', 'import'],
};

export const shapeMode = {
  Polygon3: 'polygon3',
  Rectangle: 'rectangle',
  RightTriangle: 'right_triangle',
  Parallelogram: 'parallelogram',
  Trapezoid: 'trapezoid',
  Star: 'star',
  RoundedRectangle: 'rounded_rectangle',
  Barrel: 'barrel',
  Ellipse: 'ellipse',
  Polygon4: 'polygon4',
} as const;
export type ShapeMode = (typeof shapeMode)[keyof typeof shapeMode];
/**
 * Follows the order of the entries above.
 */
export const shapeModes: readonly ShapeMode[] = Object.values(shapeMode);
/**
 * These four and the six extra ones make up the ten shape modes; a new mode has to be added to one
 * of the lists by hand.
 */
export const commonShapeModes = ['rectangle', 'ellipse', 'polygon3', 'polygon4'] as const;
export const extraShapeModes = [
  'right_triangle',
  'rounded_rectangle',
  'parallelogram',
  'trapezoid',
  'star',
  'barrel',
] as const;

export const lineArrows = ['none', 'single', 'double'] as const;
export type LineArrow = (typeof lineArrows)[number];

export const handSelectModes = ['select', 'lasso'] as const;
export const normalSelectModes = ['select', 'pan'] as const;
/**
 * Comes to 'select', 'lasso' or 'pan', as 'select' is in both lists. The mode 'lasso' is not the
 * tool of that name.
 */
export type SelectMode = (typeof handSelectModes)[number] | (typeof normalSelectModes)[number];

interface ToolBase<Type extends ToolType> {
  type: Type;
}

export interface SelectTool extends ToolBase<'select'> {
  mode: SelectMode;
}

// An update from the canvas can leave a tool without a setting, so these are optional.

export interface ShapeTool extends ToolBase<'shape'> {
  mode?: ShapeMode;
  color?: string;
}

export interface PostItTool extends ToolBase<'postit'> {
  color?: string;
}

export interface TextTool extends ToolBase<'text'> {
  fontSize?: TextFontSize;
  color?: string;
}

export interface LineTool extends ToolBase<'line'> {
  arrow?: LineArrow;
  color?: string;
}

export interface SectionTool extends ToolBase<'section'> {
  color?: string;
}

export type ToolbarTool =
  | ToolBase<'hand'>
  | ToolBase<'lasso'>
  | ToolBase<'import'>
  | SelectTool
  | ShapeTool
  | PostItTool
  | TextTool
  | LineTool
  | SectionTool;
/**
 * Picks the member of the union by its `type`: 'line' gives `LineTool`.
 */
export type ToolOf<Type extends ToolType> = Extract<ToolbarTool, { type: Type }>;

export function asToolOf<Type extends ToolType>(
  tool: ToolbarTool,
  types: Type | readonly Type[],
): ToolOf<Type> | undefined {
  // A single type is wrapped first, since `includes` on a plain string would look for a part of
  // the text.
  const wanted: readonly ToolType[] = typeof types === 'string' ? [types] : types;
  // The very same tool comes back, not a copy.
  return wanted.includes(tool.type) ? (tool as ToolOf<Type>) : undefined;
}

export const asColorizableTool = (tool: ToolbarTool) => asToolOf(tool, colorizableToolTypes);

export function mapTool<Tool extends ToolbarTool>(
  tool: Tool,
  changes: Partial<Omit<Tool, 'type'>>,
): Tool {
  // A change that is present but undefined still overwrites the old setting; leave the key out to
  // keep it.
  return { ...tool, ...changes };
}
