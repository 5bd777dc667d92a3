/*
 * Turns each page into the data for the named views of its tile. A tile has the same views in
 * every edit mode; the mode decides which of them can be seen, which take touches and what the
 * mark in the corner is.
 */
import type { PageInfo } from '#core';
import type { CollectionItem, ElementPath } from '#native/views/collection';
import type { EditMode, Selection } from '../editing';

export interface PageLook {
  readonly activePageId: string;
  readonly editMode: EditMode;
  readonly selectedIds: Selection | null;
  readonly isEditable: boolean;
  /**
   * Has to be the number that the layout uses, since it tells which tiles begin a row.
   */
  readonly columns: number;
  readonly colors: { readonly plain: string; readonly active: string; readonly selected: string };
  readonly marks: Readonly<Record<'menu' | 'select' | 'selected', readonly ElementPath[]>>;
}

/** The pages as a list shows them, in their order. */
export function itemsOfPages(pages: readonly PageInfo[], look: PageLook): CollectionItem[] {
  const { activePageId, editMode, selectedIds, isEditable, columns, colors, marks } = look;
  const isDeleting = editMode === 'delete';
  const isAdding = editMode === 'add';
  const opacity = (isVisible: boolean) => ({ opacity: isVisible ? 1 : 0 });

  // With 4 columns, the places 0, 4 and 8 begin rows and show a mark before them while adding; the
  // others have only the mark after them, so no gap gets two.
  return pages.map(({ pageId: itemId, name, thumbnailUrlV2 }, place) => {
    // Undefined, not false, when there is no selection at all.
    const isSelected = selectedIds?.has(itemId);
    const isActive = itemId === activePageId;
    // While deleting, the active page gives up its colour, so that colour tells only what is
    // selected; its border stays 2 wide.
    const unselected = isActive && !isDeleting ? colors.active : colors.plain;
    const mark = isDeleting ? marks.select : marks.menu;
    return {
      itemId,
      nextViewsData: {
        image: { image: thumbnailUrlV2 || '' },
        name: { text: `${place + 1}. ${name || ''}` },
        menu: {
          pointerEvents: isDeleting ? 'none' : 'auto',
          event: { key: 'tapMenu', itemId },
          style: opacity(isEditable),
        },
        item: {
          event: { key: 'tapItem', itemId },
          accessibilityState: isDeleting
            ? { checked: isSelected ?? false }
            : { selected: isActive },
          style: {
            borderColor: isSelected ? colors.selected : unselected,
            borderWidth: isActive ? 2 : 1,
          },
        },
        // A new page goes before the one of the event, or to the end.
        addPrev: {
          event: { key: 'addItem', itemId },
          style: opacity(isAdding && place % columns === 0),
        },
        addNext: {
          event: { key: 'addItem', itemId: pages[place + 1]?.pageId ?? '' },
          style: opacity(isAdding),
        },
        menuSvg: { svg: isSelected ? marks.selected : mark },
      },
    };
  });
}
