/*
 * Clears selected comment threads and stickers when the active page changes, and the maps of local
 * identifiers when the board changes. mapProps picks the ids, the pages and whether the comments
 * panel is in view; act compares them with the previous values. The one exception is a thread that
 * stays open because its page was removed while the comments were showing.
 */
import { annotationType } from '../../model/annotations/kinds';
import { clearIdMaps } from '../../model/annotations/local-ids';
import type { PageInfo } from '../../model/boards/page-info';
import type { AppDispatch } from '../../store/actions';
import { annotation } from '../../store/actions/annotation';
import type { AppState } from '../../store/state';
import { SidePanelModes } from '../../store/vocabulary/canvas';
import { StateController } from './controller';

interface Props {
  activePageId: string;
  activeBoardId: string;
  pages: PageInfo[];
  /** They also show threads whose page is gone. */
  areCommentsOpen: boolean;
}

/** Selections of annotations end with their page, and local identifiers with their board. */
export class AnnotationMapController extends StateController<Props> {
  protected readonly defaults: Props = {
    activePageId: '',
    activeBoardId: '',
    pages: [],
    areCommentsOpen: false,
  };

  protected mapProps({ quill, channel, ui }: AppState): Props {
    return {
      activePageId: quill.activePageId,
      activeBoardId: channel.activeBoard.boardId,
      pages: quill.pages,
      areCommentsOpen: ui.sidePanelVisible && ui.sidePanelMode === SidePanelModes.COMMENTS,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    if (props.activePageId !== previous.activePageId) {
      const isSameBoard = props.activeBoardId === previous.activeBoardId;
      // Looks for the page just left in the new list, to tell a removed page from one that the
      // user merely turned away from.
      const isThere = props.pages.some(({ pageId }) => pageId === previous.activePageId);
      // With p1 active in [p1, p2], removing p1 leaves [p2] and p2 active: the thread stays if the
      // comments are open. Turning from p1 to p2 with both still listed clears it. An empty list
      // proves no removal, as opening a board empties it too.
      const staysOpen = isSameBoard && !isThere && props.areCommentsOpen && props.pages.length > 0;
      if (!staysOpen) dispatch(annotation.clearActive(annotationType.CommentThread));
      dispatch(annotation.clearActive(annotationType.Sticker));
    }
    // Stands outside the page check because the board can change while the active page id stays
    // the same, for instance when both are empty.
    if (props.activeBoardId !== previous.activeBoardId) clearIdMaps();
  }
}
