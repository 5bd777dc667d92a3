/*
 * Shows the board's pages in a native collection and turns its events into page actions. The
 * pages, edit mode and selection become items in useSections, while the window and the panel's
 * state give the layout; both take their columns from the same state, so that rows and marks
 * agree. Events come back to onEvent, which acts by key and edit mode. The menu of a page is drawn
 * beside the list, not in it.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type PageInfo, useActivePageId } from '#core';
import type { CollectionEvent, WindowFrame } from '#native/views/collection';
import { useIsActiveBoardEditable, usePages } from '../../../accessors';
import {
  useOnCreateNewPage,
  usePageIds,
  useSetBoardActivePage,
  useSetPageOrder,
} from '../../../boards/pages/page-actions';
import { useAppThemeDesign } from '../../../kit';
import { type EditMode, type Selection, toggled, useEditing } from '../editing';
import { selectedSvg, useDynamicSvgs } from '../graphics';
import { PanelHeader } from '../header';
import { PanelList, useWindowFrame } from '../panel-list';
import type { PagePanelProps } from '../panel-props';
import { useClosePanel } from '../panel-state';
import { useCollection, useOpeningPlace, useSinceLastAsked } from '../use-collection';
import { itemsOfPages } from './page-items';
import { columnsOf, layoutOfPages } from './page-layout';
import { PageMenu } from './page-menu';
import { usePageTemplate } from './page-template';

/** The pages of the board: to open, arrange, add and delete them. */
export function PagePanel({ isFull, setIsFull, isAllHidden }: PagePanelProps) {
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const editing = useEditing({ isFull, isAllHidden }, usePageIds());
  const { editMode, selectedIds, setSelectedIds } = editing;
  // Closing the menu only sets its frame to null and keeps the page. PageMenu thus stays mounted,
  // which its dialogs need, since they open from the menu and hold their state there.
  const [menuOf, setMenuOf] = useState<{ page: PageInfo; at: WindowFrame | null }>();

  const frame = useWindowFrame();
  const isAdding = editMode === 'add';
  // A new object at each render, so the layout below depends on its fields; with the object itself
  // it would be computed every time.
  const state = { isFull, isAdding, windowWidth: frame.width };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the state's fields are what counts.
  const layout = useMemo(() => layoutOfPages(state), [isFull, isAdding, frame.width]);
  const hasGrown = useSinceLastAsked(isFull);
  // Both this and hasTurned watch isAdding, one for fade and one for glide, so that neither
  // callback depends on which of them is asked first.
  const fadesMarks = useSinceLastAsked(isAdding);
  const hasTurned = useSinceLastAsked(isAdding);
  const collection = useCollection({
    item: usePageTemplate(),
    sections: useSections(columnsOf(state), editMode, selectedIds),
    layout,
    frame,
    fade: () => (fadesMarks() ? 0.15 : 0),
    glide() {
      // Both are asked at each glide, even where the answer is not used. Returning first for a
      // hidden panel would leave a change unasked for, to turn up in a later glide.
      const [grows, turns] = [hasGrown(), hasTurned()];
      if (isAllHidden) return 0;
      // Growing goes before turning: if both have changed, the glide gets 0.6 and not 0.3.
      return grows ? 0.6 : turns ? 0.3 : 0;
    },
  });
  useOpeningPlace(collection, isAllHidden, {
    section: 0,
    item: pages.findIndex(({ pageId }) => pageId === activePageId),
  });

  const openPage = useSetBoardActivePage();
  const createPage = useOnCreateNewPage();
  const setPageOrder = useSetPageOrder();
  const closePanel = useClosePanel();

  const onEvent = ({ key, itemId = '', touchFrame, source, destination }: CollectionEvent) => {
    // Undefined when the page has left the board in the meantime, which the menu and the move
    // below have to allow for.
    const page = pages.find(({ pageId }) => pageId === (source?.itemId ?? itemId));
    switch (key) {
      case 'tapItem':
        if (editMode === 'delete') setSelectedIds(toggled(selectedIds, itemId));
        // In delete mode the tap has only changed the selection, and in add mode it does nothing.
        if (editMode !== 'default') return;
        // A full panel makes way for the page that is opened; one at the side stays.
        if (isFull) closePanel();
        return openPage(itemId);
      case 'tapMenu':
        return page && touchFrame && setMenuOf({ page, at: touchFrame });
      case 'addItem':
        // The id is that of the page before which the new one goes. The page that is open stays
        // open.
        return createPage({ insertAtId: itemId, activateNewPage: false });
      case 'moveItem':
        // Somebody else may have deleted it while it was dragged.
        if (!page) return collection.refuseMove();
        return setPageOrder(page.pageId, destination?.itemId ?? '');
    }
  };

  return (
    <View style={styles.panel}>
      <PanelHeader {...editing} isFull={isFull} setIsFull={setIsFull} />
      <PanelList of={collection} itemSize={layout.itemSize} onEvent={onEvent} />
      {menuOf && (
        <PageMenu
          pageId={menuOf.page.pageId}
          at={menuOf.at}
          onClose={() => setMenuOf({ ...menuOf, at: null })}
          leaveFull={() => setIsFull(false)}
        />
      )}
    </View>
  );
}

function useSections(columns: number, editMode: EditMode, selectedIds: Selection | null) {
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const isEditable = useIsActiveBoardEditable();
  const { background_7, plim_blue, status_red } = useAppThemeDesign().themeColors;
  const { menuDynamicSvg, selectDynamicSvg } = useDynamicSvgs();
  // The list gets new items only when one of these values changes. Colours and marks are therefore
  // taken out one by one, and selectedSvg, which is imported and fixed, is no dependency.
  return useMemo(() => {
    const items = itemsOfPages(pages, {
      activePageId,
      editMode,
      selectedIds,
      isEditable,
      columns,
      colors: { plain: background_7, active: plim_blue, selected: status_red },
      marks: {
        menu: menuDynamicSvg.svg,
        select: selectDynamicSvg.svg,
        selected: selectedSvg.svg,
      },
    });
    return [{ items }];
  }, [
    pages,
    activePageId,
    editMode,
    selectedIds,
    isEditable,
    columns,
    background_7,
    plim_blue,
    status_red,
    menuDynamicSvg,
    selectDynamicSvg,
  ]);
}

const styles = StyleSheet.create({ panel: { flex: 1 } });
