/*
 * Draws the comment button and switches the comments panel. The reader gives the button its look:
 * blue while the comments are open, marked while they are closed and a thread is unread. The
 * performer reads the store at the moment of the tap, so it doesn't depend on the last render.
 */
import {
  actions,
  CanvasModes,
  makePerformer,
  makeReader,
  SidePanelModes,
  topbarTestIds,
} from '#core';
import { updateCanvasMode } from '../../accessors';
import { T } from '../../i18n';
import { useThemeDesign } from '../../kit';
import { CommentDynamicSvg } from '../../kit/icons';
import { threadsOf } from '../annotations';
import { BarButton, UnreadMark } from './bar-controls';

const useComments = makeReader((state) => ({
  isOpen:
    state.quill.canvasMode === CanvasModes.COMMENT &&
    state.ui.sidePanelVisible &&
    state.ui.sidePanelMode === SidePanelModes.COMMENTS,
  hasUnread: threadsOf(state).some(({ isRead }) => !isRead),
}));

/** Opens the comments, or closes them. The canvas goes on taking new ones either way. */
const useToggleComments = makePerformer((store) => {
  const { dispatch, getState } = store;
  dispatch(actions.ui.setImportModalVisible(false));
  // This comes before the choice between opening and closing, so closing the panel also leaves the
  // canvas in comment mode.
  if (getState().quill.canvasMode !== CanvasModes.COMMENT) {
    updateCanvasMode(store, CanvasModes.COMMENT);
  }
  // The state is read afresh, because the steps above may have changed it.
  const { sidePanelVisible, sidePanelMode } = getState().ui;
  if (sidePanelVisible && sidePanelMode === SidePanelModes.COMMENTS) {
    dispatch(actions.ui.setSidePanelVisible(false));
    dispatch(actions.comment.setCommentPosition(null));
    return;
  }
  dispatch(actions.ui.setPresentationOn(false));
  // The panel gets its content before it is made visible, so it doesn't first appear with another
  // one.
  dispatch(actions.ui.setSidePanelMode(SidePanelModes.COMMENTS));
  dispatch(actions.ui.setSidePanelVisible(true));
});

export function CommentButton() {
  const { themeColors } = useThemeDesign();
  const { isOpen, hasUnread } = useComments();
  const toggle = useToggleComments();
  // An open panel hides the mark, and the label follows the mark so that both say the same.
  const isMarked = hasUnread && !isOpen;
  return (
    <UnreadMark isShown={isMarked}>
      <BarButton
        Icon={CommentDynamicSvg}
        label={T('canvas-top-bar', { id: isMarked ? 'comments-unread' : 'comments' })}
        testID={topbarTestIds.comment}
        aria-expanded={isOpen}
        fill={isOpen ? themeColors.plim_blue : undefined}
        onPress={toggle}
      />
    </UnreadMark>
  );
}
