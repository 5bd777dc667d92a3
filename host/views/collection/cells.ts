import type { CollectionSection, ElementPatches, ElementTemplate } from '#native/views/collection';
import type { Content } from './content';
import type { Position } from './moves';

export interface CellContent {
  readonly key: string;
  /** The header or item that stands in a flow. */
  readonly of: object;
  /** "section/item", or the section alone for its header. */
  readonly position: string;
  readonly template: ElementTemplate;
  readonly patches: ElementPatches;
  readonly duration?: number;
}

/** Headers and items in the order in which they are read. */
export const cellsOf = (
  sections: readonly CollectionSection[],
  { item: template, header: headerTemplate }: Pick<Content, 'item' | 'header'>,
): CellContent[] =>
  sections.flatMap(({ sectionId = '', header, items }, section) => {
    const cells = items.map((item, index) => ({
      // Items of different sections may have the same id.
      key: `${item.sectionId ?? sectionId}/${item.itemId}`,
      of: item,
      position: `${section}/${index}`,
      template,
      patches: item.nextViewsData,
      duration: item.duration,
    }));
    if (!header) return cells;
    const position = `${section}`;
    const key = `header ${sectionId || section}`;
    const patches = header.nextViewsData;
    return [{ key, of: header, position, template: headerTemplate, patches }, ...cells];
  });

/** Whether a cell goes with what is dragged: a section takes all its items along. */
export const goesWith = ({ section, item }: Position, position: string): boolean =>
  item === undefined
    ? position.split('/', 1)[0] === `${section}`
    : position === `${section}/${item}`;
