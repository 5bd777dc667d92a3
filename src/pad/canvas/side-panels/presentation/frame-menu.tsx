/*
 * Offers the entries of one frame's menu and hands each choice to the matching action. An overview
 * stands for its page, so it can't be edited and its delete entry removes the whole page; another
 * frame can be edited and deleted alone. Adding, skipping and editing need only the ids and
 * positions passed in, so the caller must look these up afresh before drawing the menu.
 */
import { type PageFrame, PendingViewTypes } from '#core';
import { useDeletePageFrame, useToggleSkipFrame } from '../../../boards/pages/frame-actions';
import { useSetPageView } from '../../../boards/pages/pending-view';
import { T } from '../../../i18n';
import { DropdownItem, DropdownLine } from '../../../kit';
import { AddFrameSvg, EditFrameSvg, HideSvg, ShowSvg } from '../../../kit/icons';

/** A frame of the list, and where it stands there. */
export interface FramePlace {
  /**
   * Both positions count from 0: framePosition within its page, pagePosition among the pages. For
   * the first frame of the second page they are 0 and 1, so the label of "add" gets index 2 and
   * the new view goes to index 1, right behind this frame.
   */
  readonly pageId: string;
  readonly frame: PageFrame;
  readonly framePosition: number;
  readonly pagePosition: number;
}

interface FrameMenuProps extends FramePlace {
  /** Asks before it does so. */
  deletePage(pageId: string): void;
}

/** What can be done with one frame. */
export function FrameMenu(props: FrameMenuProps) {
  // deletePage comes from the caller, because the question it asks has to outlive this menu.
  const { pageId, frame, framePosition, pagePosition, deletePage } = props;
  const { frameId, skip } = frame;
  const setPageView = useSetPageView();
  const toggleSkip = useToggleSkipFrame();
  const deleteFrame = useDeletePageFrame();
  return (
    <>
      <DropdownItem
        id="add"
        textLabel={T('frame-dropdown', { id: 'add', index: pagePosition + 1 })}
        IconType={AddFrameSvg}
        onChoose={() => setPageView({ pageId, index: framePosition + 1 })}
      />
      <DropdownItem
        id={skip ? 'unskip' : 'skip'}
        textLabel={T('frame-dropdown', { id: skip ? 'unskip' : 'skip', index: 0 })}
        IconType={skip ? ShowSvg : HideSvg}
        onChoose={() => toggleSkip(pageId, frameId, skip)}
      />
      {!frame.isOverview() && (
        <DropdownItem
          id="edit"
          textLabel={T('frame-dropdown', { id: 'edit', index: 0 })}
          IconType={EditFrameSvg}
          onChoose={() => setPageView({ pageId, type: PendingViewTypes.EDITFRAME, frameId })}
        />
      )}
      <DropdownLine />
      {frame.isOverview() ? (
        <DropdownItem
          id="delete-page"
          textLabel={T('frame-dropdown', { id: 'delete-page', index: 0 })}
          isDestructive
          onChoose={() => deletePage(pageId)}
        />
      ) : (
        <DropdownItem
          id="delete-frame"
          textLabel={T('frame-dropdown', { id: 'delete-frame', index: 0 })}
          isDestructive
          onChoose={() => deleteFrame(pageId, frameId)}
        />
      )}
    </>
  );
}
