import { type RefObject, useCallback, useLayoutEffect, useRef } from 'react';
import type {
  CollectionSection,
  CollectionViewCommands,
  ElementTemplate,
  ItemsLayout,
  WindowFrame,
} from '#native/views/collection';

export interface CollectionContent {
  readonly item: ElementTemplate;
  readonly header?: ElementTemplate;
  readonly sections: readonly CollectionSection[];
  readonly layout: ItemsLayout;
  readonly frame: WindowFrame;
  /** Seconds in which items become what new data say, and go to their places in a new layout. */
  readonly fade?: () => number;
  readonly glide?: () => number;
}

export interface Collection {
  readonly view: RefObject<CollectionViewCommands | null>;
  /** Puts back what was dragged to a place where it may not stay. */
  refuseMove(): void;
}

/**
 * Tells a native list what it shows, each part again only when it has become another. Whoever uses it
 * therefore keeps what it gives, with `useMemo`.
 */
export function useCollection(content: CollectionContent): Collection {
  const { item, header, sections, layout, frame, fade, glide } = content;
  const view = useRef<CollectionViewCommands>(null);
  const sent = useRef<readonly CollectionSection[]>([]);
  const lastFrame = useRef<WindowFrame>(undefined);
  const lastLayout = useRef<ItemsLayout>(undefined);

  useLayoutEffect(() => {
    view.current?.setItemLayout(item);
    if (header) view.current?.setSectionHeaderLayout(header);
  }, [item, header]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked only when there are new data
  useLayoutEffect(() => {
    sent.current = withPrevious(sections, sent.current, fade?.());
    view.current?.setData({ sections: sent.current });
  }, [sections]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked only when there is a new layout
  useLayoutEffect(() => {
    const place = () => {
      if (lastFrame.current !== frame) view.current?.setLayout(frame);
      lastFrame.current = frame;
    };
    const arrange = () => {
      if (lastLayout.current === layout) return;
      view.current?.setItemsLayout({ ...layout, duration: glide?.() });
      lastLayout.current = layout;
    };
    // Never is there a moment with more columns than there is room for.
    const isWider = frame.width > (lastFrame.current?.width ?? 0);
    for (const send of isWider ? [place, arrange] : [arrange, place]) send();
  }, [layout, frame]);

  const refuseMove = useCallback(() => view.current?.setData({ sections: sent.current }), []);
  return { view, refuseMove };
}

/** The list animates each item from what was in its place before. */
const withPrevious = (
  sections: readonly CollectionSection[],
  before: readonly CollectionSection[],
  duration?: number,
): readonly CollectionSection[] =>
  sections.map((section, at) => ({
    ...section,
    items: section.items.map((item, place) => ({
      ...item,
      duration,
      prevViewsData: before[at]?.items[place]?.nextViewsData,
    })),
  }));

interface Place {
  readonly section: number;
  readonly item: number;
}

/**
 * A panel opens with what is in use in its middle: a closed one keeps it there, and one that comes into the
 * place of another begins there.
 */
export function useOpeningPlace(
  { view }: Collection,
  isAllHidden: boolean,
  { section, item }: Place,
): void {
  const isNew = useRef(true);
  useLayoutEffect(() => {
    const isOpening = isNew.current || isAllHidden;
    isNew.current = false;
    if (!isOpening || section < 0 || item < 0) return;
    const position = 'centeredVertically';
    view.current?.scrollToItemAtIndexPath({ section, item, position, animated: false });
  }, [view, isAllHidden, section, item]);
}

/** Tells whether the value is another one than when it was last asked. */
export function useSinceLastAsked(value: unknown): () => boolean {
  const last = useRef(value);
  return () => {
    const isOther = last.current !== value;
    last.current = value;
    return isOther;
  };
}
