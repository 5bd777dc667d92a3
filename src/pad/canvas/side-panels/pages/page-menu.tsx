/*
 * Offers the actions for one page in a dropdown, whose place comes from the parent. A choice
 * either runs a page action at once or sets local state that opens a dialog for a name, a deletion
 * or a preview. The dialogs stand beside the dropdown and outlive it, so the parent has to keep
 * this component mounted after onClose and only set the frame to null.
 */
import { useState } from 'react';
import { actions, SidePanelModes, useAppDispatch } from '#core';
import type { WindowFrame } from '#native/views/collection';
import {
  useEffectFlag,
  useIsActiveBoardEditable,
  useIsKeptByOpenBoard,
  usePages,
} from '../../../accessors';
import {
  useClonePages,
  useNamePage,
  useOnCreateNewPage,
  useSetBoardActivePage,
} from '../../../boards/pages/page-actions';
import { T } from '../../../i18n';
import { Dropdown, DropdownItem, DropdownLine } from '../../../kit';
import { AddAboveSvg, AddBelowSvg, DuplicatePage } from '../../../kit/icons';
import { DeletePagesConfirm } from '../dialogs/delete-pages-confirm';
import { FramePreviewModal } from '../dialogs/frame-preview-modal';
import { NameInputModal } from '../dialogs/name-input-modal';

interface PageMenuProps {
  pageId: string;
  /** Closed without it. */
  at: WindowFrame | null;
  onClose(): void;
  leaveFull(): void;
}

/**
 * Outside the component, so that the dropdown gets the same object at each render.
 */
const below = { x: 0, y: 8 };

/** What can be done with one page, and the dialogs in which that goes on. */
export function PageMenu({ pageId, at, onClose, leaveFull }: PageMenuProps) {
  const { pages } = usePages();
  // Looked up at each render, so the name and the next page are current. If the page has been
  // deleted, page is undefined and the dropdown gets no frame; the same happens when the board
  // stops being editable.
  const place = pages.findIndex((page) => page.pageId === pageId);
  const page = pages[place];
  const isEditable = useIsActiveBoardEditable();
  // What the open board does not keep is not offered: these two leave out the items for names and
  // landing views.
  const hasNames = useIsKeptByOpenBoard('pageNames');
  const hasLandingViews = useIsKeptByOpenBoard('landingViews');
  const effectFlag = useEffectFlag();
  const dispatch = useAppDispatch();
  const createPage = useOnCreateNewPage();
  const clonePages = useClonePages();
  const openPage = useSetBoardActivePage();
  const namePage = useNamePage();
  const [isNaming, setIsNaming] = useState(false);
  // A list, because the dialog can take several pages; from this menu it gets just one.
  const [deleteIds, setDeleteIds] = useState<string[]>([]);
  // The id is kept rather than the page, so the preview shows the page as it is now, and gets none
  // once it is gone.
  const [previewId, setPreviewId] = useState('');

  // A page is put before the one that is named. With A, B and C, "above" on B names B and "below"
  // names C; below the last page there is none to name, and the new one goes to the end.
  const add = (insertAtId: string) => createPage({ insertAtId, activateNewPage: false });
  // Serves both the menu item and the title of the dialog, so the two agree. A page with an empty
  // name counts as one without.
  const nameLabel = T('dropdown-page', { id: page?.name ? 'edit-title' : 'add-title' });

  return (
    <>
      <Dropdown
        position="bottom-left"
        offset={below}
        triggerLayout={page && isEditable ? at : null}
        cleanTriggerLayout={onClose}
        effectFlag={effectFlag}
      >
        <DropdownItem
          id="add-above"
          textLabel={T('dropdown-page', { id: 'add-above' })}
          IconType={AddAboveSvg}
          onChoose={() => add(pageId)}
        />
        <DropdownItem
          id="add-below"
          textLabel={T('dropdown-page', { id: 'add-below' })}
          IconType={AddBelowSvg}
          onChoose={() => add(pages[place + 1]?.pageId ?? '')}
        />
        <DropdownItem
          id="duplicate"
          textLabel={T('dropdown-page', { id: 'duplicate' })}
          IconType={DuplicatePage}
          onChoose={() => clonePages([pageId])}
        />
        <DropdownLine />
        <DropdownItem
          id="edit-layer"
          textLabel={T('dropdown-page', { id: 'edit-layer' })}
          onChoose={() => {
            // The action that switches the panel to layers names no page, so the page itself is
            // opened before it. The full view is left first, as the layers are to be seen beside
            // the canvas.
            leaveFull();
            openPage(pageId);
            dispatch(actions.ui.setSidePanelMode(SidePanelModes.LAYER));
          }}
        />
        {hasNames && (
          <DropdownItem id="edit-title" textLabel={nameLabel} onChoose={() => setIsNaming(true)} />
        )}
        {hasLandingViews && (
          <DropdownItem
            id="landing-view"
            textLabel={T('frame', { id: 'title' })}
            onChoose={() => setPreviewId(pageId)}
          />
        )}
        <DropdownLine />
        <DropdownItem
          id="delete"
          textLabel={T('dropdown-page', { id: 'delete' })}
          isDestructive
          onChoose={() => setDeleteIds([pageId])}
        />
      </Dropdown>
      <NameInputModal
        visible={isNaming}
        title={nameLabel}
        name={page?.name}
        onSubmit={(name) => namePage(pageId, name.trim())}
        onRequestClose={() => setIsNaming(false)}
      />
      <DeletePagesConfirm deleteIds={deleteIds} setDeleteIds={setDeleteIds} />
      <FramePreviewModal
        page={pages.find((each) => each.pageId === previewId)}
        onRequestClose={() => setPreviewId('')}
      />
    </>
  );
}
