import type { ElementPatch, ElementPatches, ElementTemplate } from '#native/views/collection';

/** An element of one item: the template's, with what the item's own data say of it. */
export interface Element extends Omit<ElementTemplate, 'children'>, Omit<ElementPatch, 'key'> {
  readonly children: readonly Element[];
}

export function patched(template: ElementTemplate, patches: ElementPatches): Element {
  const patch = template.key === undefined ? undefined : patches[template.key];
  return {
    ...template,
    ...patch,
    style: { ...template.style, ...patch?.style },
    dimension: { ...template.dimension, ...patch?.dimension },
    children: (template.children ?? []).map((child) => patched(child, patches)),
  };
}

const WHOLE = { left: 0, top: 0, right: 0, bottom: 0 };

/** The outermost element fills its cell, unless it says otherwise. */
export const filling = (element: Element): Element =>
  Object.keys(element.dimension ?? {}).length > 0 ? element : { ...element, dimension: WHOLE };

/** What can't be seen can't be touched. */
export const isTouchable = ({ pointerEvents, style }: Element): boolean =>
  pointerEvents !== 'none' && style?.opacity !== 0;

/** The texts of an element, without those of others in it that are touched for themselves. */
export function textsOf({ text, children }: Element): string[] {
  const own = children.filter((child) => !child.event || !isTouchable(child));
  return [...(text?.trim() ? [text.trim()] : []), ...own.flatMap(textsOf)];
}

/** The first text in it, by which one item is told from the others. */
export const nameOf = ({ text, children }: Element): string =>
  text?.trim() || children.map(nameOf).find((name) => name !== '') || '';
