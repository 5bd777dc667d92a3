import type {
  CollectionItem,
  CollectionSection,
  CollectionViewCommands,
  ElementTemplate,
  ItemsLayout,
  Size,
  WindowFrame,
} from '#native/views/collection';
import type { Frame } from './flow';

/** What the application has told the view. */
export interface Content {
  readonly item: ElementTemplate;
  readonly header: ElementTemplate;
  readonly sections: readonly CollectionSection[];
  readonly layout: ItemsLayout;
  readonly frame: WindowFrame;
  /** Seconds in which the items go to the places of a new layout, until they are there. */
  readonly arranging?: number;
  /** What is to be brought into sight. */
  readonly aim?: Parameters<CollectionViewCommands['scrollToItemAtIndexPath']>[0];
}

export const NOTHING: Content = {
  item: {},
  header: {},
  sections: [],
  layout: {
    itemSize: { width: 0, height: 0 },
    minimumInteritemSpacing: 0,
    minimumLineSpacing: 0,
    sectionInset: {},
  },
  frame: { x: 0, y: 0, width: 0, height: 0 },
};

export const commandsFor = (take: (change: Partial<Content>) => void): CollectionViewCommands => ({
  setItemLayout: (item) => take({ item }),
  setSectionHeaderLayout: (header) => take({ header }),
  // A copy, since the same data as before also says something: that a move was refused.
  setData: ({ sections }) => take({ sections: [...sections] }),
  setItemsLayout: (layout) => take({ layout, arranging: layout.duration ?? 0 }),
  setLayout: (frame) => take({ frame }),
  scrollToItemAtIndexPath: (aim) => take({ aim }),
});

/** Items have one size, unless that is only an estimate: then the template or the item says it. */
export function sizeOf(
  { layout, item: template }: Pick<Content, 'layout' | 'item'>,
  item: CollectionItem,
): Size {
  if (!layout.estimatedItemSize) return layout.itemSize;
  const patch = template.key === undefined ? undefined : item.nextViewsData[template.key];
  const { width = layout.itemSize.width, height = layout.itemSize.height } = {
    ...template.dimension,
    ...patch?.dimension,
  };
  return { width, height };
}

/** How far the list is scrolled when the item is in the middle of what its insets leave free. */
export function offsetOf({ layout, frame }: Content, { top, height }: Frame): number {
  const { top: above = 0, bottom: below = 0 } = layout.contentInset ?? {};
  return top + height / 2 - above - (frame.height - above - below) / 2;
}
