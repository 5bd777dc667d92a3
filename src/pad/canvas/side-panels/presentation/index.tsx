/*
 * Shows a board's frames in a native list and carries out what is done with them. Frames,
 * selection and theme are turned into sections, which useCollection gets together with the layout
 * and templates. Events come back with a page id and a frame id, and are looked up again in the
 * current groups before a menu opens or a frame moves. Depending on the edit mode a tap either
 * shows the frame or toggles its selection. The menus and the question before deleting are drawn
 * over the list.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  makePerformer,
  type PageFrames,
  useActiveFrameId,
  useActivePageId,
  useBoardFramesSortedByPages,
  useStopFollow,
} from '#core';
import type { CollectionEvent, WindowFrame } from '#native/views/collection';
import {
  useBoardBackgroundColor,
  useEffectFlag,
  useIsActiveBoardEditable,
  usePages,
} from '../../../accessors';
import { showFrame, useReorderFrame } from '../../../boards/pages/frame-actions';
import { useSetPageOrder } from '../../../boards/pages/page-actions';
import { Dropdown, useAppThemeDesign } from '../../../kit';
import { DeletePagesConfirm } from '../dialogs/delete-pages-confirm';
import { type EditMode, type Selection, toggled, useEditing } from '../editing';
import { keyOfFrame } from '../frame-key';
import { selectedBlueSvg, selectedSvg, useDynamicSvgs } from '../graphics';
import { PanelHeader } from '../header';
import { PanelList, useWindowFrame } from '../panel-list';
import type { PagePanelProps } from '../panel-props';
import { useClosePanel } from '../panel-state';
import { useCollection, useOpeningPlace, useSinceLastAsked } from '../use-collection';
import { layoutOfFrames } from './frame-layout';
import { FrameMenu, type FramePlace } from './frame-menu';
import { sectionsOfFrames } from './frame-sections';
import { useFrameTemplate, useTitleTemplate } from './frame-template';
import { TransitionMenu } from './transition-menu';
import { useMissingPictures } from './use-missing-pictures';

const useShowFrame = makePerformer(showFrame);

/**
 * An unknown page or frame is not an error: the position is -1 and frame is undefined. If the page
 * is missing, an empty list of frames stands in, so the second search finds nothing either.
 */
function placeOf(groups: readonly PageFrames[], id: string, itemId: string) {
  const pagePosition = groups.findIndex(({ pageId }) => pageId === id);
  const frames = groups[pagePosition]?.frames ?? [];
  const framePosition = frames.findIndex(({ frameId }) => frameId === itemId);
  return { pageId: id, frame: frames[framePosition], framePosition, pagePosition };
}

/**
 * One check is enough, as a frame can only be found on a page that was found. It also narrows the
 * type, so the menus can rely on a frame being there.
 */
const isThere = (place: ReturnType<typeof placeOf> | undefined): place is FramePlace =>
  place?.frame !== undefined;

/**
 * The set is rebuilt only when the groups change, so useEditing gets the same object between other
 * renders.
 */
const useFrameKeys = (groups: readonly PageFrames[]) =>
  useMemo(() => {
    const keysOf = ({ pageId, frames }: PageFrames) =>
      frames.map(({ frameId }) => keyOfFrame(pageId, frameId));
    return new Set(groups.flatMap(keysOf));
  }, [groups]);

/**
 * Holds ids, not the frame itself. The frame is looked up at each render, so an open menu shows
 * its present state and goes away when the frame does.
 */
interface OpenMenu {
  readonly key: string;
  readonly pageId: string;
  readonly frameId: string;
  readonly at: WindowFrame;
}

/** The frames that a presentation goes through, by their pages. */
export function PresentationPanel({ isFull, setIsFull, isAllHidden }: PagePanelProps) {
  const groups = useBoardFramesSortedByPages();
  useMissingPictures(groups, isAllHidden);
  const activePageId = useActivePageId();
  const activeFrameId = useActiveFrameId();
  const isEditable = useIsActiveBoardEditable();
  const editing = useEditing({ isFull, isAllHidden }, useFrameKeys(groups));
  const { editMode, selectedIds, setSelectedIds } = editing;
  const [menu, setMenu] = useState<OpenMenu>();
  // Filled from the frame menu and handed to the confirmation, so a page isn't deleted by the menu
  // entry itself.
  const [deleteIds, setDeleteIds] = useState<string[]>([]);

  const frame = useWindowFrame();
  const layout = useMemo(() => layoutOfFrames(isFull, frame.width), [isFull, frame.width]);
  const hasGrown = useSinceLastAsked(isFull);
  const collection = useCollection({
    item: useFrameTemplate(),
    header: useTitleTemplate(),
    sections: useSections(isFull, frame.width, editMode, selectedIds),
    layout,
    frame,
    // hasGrown() stands first so that it is asked even while the panel is hidden; the other way
    // round, && would skip the call.
    glide: () => (hasGrown() && !isAllHidden ? 0.6 : 0),
  });
  const active = placeOf(groups, activePageId, activeFrameId);
  useOpeningPlace(collection, isAllHidden, {
    section: active.pagePosition,
    item: active.framePosition,
  });

  const stopFollow = useStopFollow();
  const showFrame = useShowFrame();
  const closePanel = useClosePanel();
  const reorderFrame = useReorderFrame();
  const setPageOrder = useSetPageOrder();

  // The frame takes the position of the one it is dropped on. With frames F, G and H on a page,
  // dropping F on H calls reorderFrame with position 2. Everything else is refused: another page,
  // an unknown target, or a dragged frame that has been deleted meanwhile.
  const onMove = ({ source = {}, destination = {} }: CollectionEvent) => {
    const { sectionId: pageId = '', itemId = '' } = source;
    const { framePosition } = placeOf(groups, pageId, destination.itemId ?? '');
    // Frames stay on their page, and every page has one of the same name.
    const isWithinPage = destination.sectionId === pageId && framePosition >= 0;
    if (isWithinPage && isThere(placeOf(groups, pageId, itemId))) {
      reorderFrame(pageId, itemId, framePosition);
    } else {
      collection.refuseMove();
    }
  };
  // The missing ids become empty texts, so the lookups below can take them as they are. Keys not
  // named here are ignored.
  const onEvent = (event: CollectionEvent) => {
    const { key, sectionId: pageId = '', itemId: frameId = '', touchFrame: at } = event;
    switch (key) {
      case 'tapItem':
        // While frames are being chosen a tap must not move the canvas, so it returns before
        // following is stopped.
        if (editMode !== 'default') {
          return setSelectedIds(toggled(selectedIds, keyOfFrame(pageId, frameId)));
        }
        stopFollow();
        // A full panel covers the canvas, so it closes to let the chosen frame be seen. Beside the
        // canvas it stays open.
        if (isFull) closePanel();
        return showFrame({ pageId, frameId });
      case 'tapMenu':
      case 'tapEffect':
        // Both keys open a menu at the touched place, and the stored key decides which one.
        // Without touchFrame there is nothing to attach it to, and who may not edit gets none.
        return isEditable && at && setMenu({ key, pageId, frameId, at });
      case 'moveItem':
        return onMove(event);
      // Both of these move a whole page, not single frames, so only the two section ids matter.
      case 'moveItems':
      case 'moveSection':
        return setPageOrder(event.source?.sectionId ?? '', event.destination?.sectionId ?? '');
    }
  };

  const closeMenu = () => setMenu(undefined);
  // Somebody else may delete the frame while its menu is open.
  const place = menu && placeOf(groups, menu.pageId, menu.frameId);
  // The dropdown gets null as its place when the frame is gone or the board can no longer be
  // edited, even though menu still holds its ids. Its content has the same check, so neither menu
  // is drawn without a frame.
  return (
    <View style={styles.panel}>
      <PanelHeader {...editing} isFull={isFull} setIsFull={setIsFull} />
      <PanelList of={collection} itemSize={layout.itemSize} onEvent={onEvent} />
      <Dropdown
        position="bottom-left"
        offset={below}
        triggerLayout={isEditable && isThere(place) ? menu?.at : null}
        cleanTriggerLayout={closeMenu}
        effectFlag={useEffectFlag()}
      >
        {isThere(place) && menu?.key === 'tapMenu' && (
          <FrameMenu {...place} deletePage={(pageId) => setDeleteIds([pageId])} />
        )}
        {isThere(place) && menu?.key === 'tapEffect' && <TransitionMenu {...place} />}
      </Dropdown>
      <DeletePagesConfirm deleteIds={deleteIds} setDeleteIds={setDeleteIds} />
    </View>
  );
}

/**
 * Kept outside the component so that each render passes the same object.
 */
const below = { x: 0, y: 8 };

/**
 * Gathers the state and theme that the pure sectionsOfFrames needs. Only what the panel decides
 * itself, its size, the mode and the selection, comes in as arguments.
 */
function useSections(
  isFull: boolean,
  windowWidth: number,
  editMode: EditMode,
  selectedIds: Selection | null,
) {
  const groups = useBoardFramesSortedByPages();
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const activeFrameId = useActiveFrameId();
  const isEditable = useIsActiveBoardEditable();
  const { themeColors } = useAppThemeDesign();
  const { backgroundColor } = useBoardBackgroundColor();
  const svgs = useDynamicSvgs();
  // The memo spares the list new sections on renders that change none of these, such as opening a
  // menu. selectedBlueSvg and selectedSvg are module constants and so aren't among the
  // dependencies.
  return useMemo(
    () =>
      sectionsOfFrames(groups, {
        pages,
        activePageId,
        activeFrameId,
        editMode,
        selectedIds,
        isEditable,
        isFull,
        windowWidth,
        colors: {
          plain: themeColors.background_7,
          active: themeColors.plim_blue,
          toDelete: themeColors.status_red,
          board: backgroundColor,
        },
        marks: {
          menu: svgs.menuDynamicSvg.svg,
          select: svgs.selectDynamicSvg.svg,
          selected: selectedBlueSvg.svg,
          toDelete: selectedSvg.svg,
          ownEffect: svgs.arrowDownDynamicSvg.svg,
          pan: svgs.infoDynamicSvg.svg,
        },
      }),
    [
      groups,
      pages,
      activePageId,
      activeFrameId,
      editMode,
      selectedIds,
      isEditable,
      isFull,
      windowWidth,
      themeColors,
      backgroundColor,
      svgs,
    ],
  );
}

const styles = StyleSheet.create({ panel: { flex: 1 } });
