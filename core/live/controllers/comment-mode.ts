/*
 * Drops the open comment thread, along with the comment position and the unattached comment, once
 * the user has moved on from it. Each store update is reduced to a few props and compared with the
 * previous ones, so page and mode count only at the moment they change, while a hidden thread is
 * judged from the current props alone. A change of board also hides resolved threads again, which
 * can in turn hide the current one.
 */
import { IdleBoard } from '../../model/boards/board-info';
import { CanvasModes } from '../../model/canvas-modes';
import type { AppDispatch } from '../../store/actions';
import { comment } from '../../store/actions/comment';
import { ui } from '../../store/actions/ui';
import type { ChannelState } from '../../store/slices/channel';
import type { CommentState } from '../../store/slices/comment';
import type { QuillState } from '../../store/slices/quill';
import type { UiState } from '../../store/slices/ui';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

type Props = Pick<ChannelState, 'activeBoard'> &
  Pick<QuillState, 'activePageId' | 'canvasMode'> &
  Pick<UiState, 'resolvedThreadVisible'> &
  Pick<CommentState, 'commentThreads' | 'currentThreadId'>;

/** Closes the open comment thread when the user turns to something else, or can no longer see it. */
export class CommentModeController extends StateController<Props> {
  protected readonly defaults: Props = {
    activeBoard: IdleBoard,
    activePageId: '',
    canvasMode: CanvasModes.POINTER_SELECT,
    resolvedThreadVisible: false,
    commentThreads: [],
    currentThreadId: '',
  };

  protected mapProps({ channel, quill, ui, comment }: AppState): Props {
    return {
      activeBoard: channel.activeBoard,
      activePageId: quill.activePageId,
      canvasMode: quill.canvasMode,
      resolvedThreadVisible: ui.resolvedThreadVisible,
      commentThreads: comment.commentThreads,
      currentThreadId: comment.currentThreadId,
    };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    const { activeBoard, activePageId, canvasMode } = props;
    // This dispatch runs the controller again before the lines below. That inner pass already sees
    // resolved threads as hidden and closes a resolved current thread, whereas this pass goes on
    // with its older props.
    if (activeBoard.boardId !== previous.activeBoard.boardId) {
      dispatch(ui.setResolvedThreadVisible(false));
    }

    // Going from COMMENT to POINTER_SELECT counts, and so does a change between two other modes;
    // entering COMMENT doesn't.
    const hasLeftComments =
      canvasMode !== previous.canvasMode && canvasMode !== CanvasModes.COMMENT;
    if (activePageId !== previous.activePageId || hasLeftComments || isCurrentThreadHidden(props)) {
      // The id goes first: while it is set, a hidden thread stays hidden, and the pass set off by
      // either of the other two actions would start over.
      dispatch(comment.setCurrentThreadId(''));
      dispatch(comment.setCommentPosition(null));
      dispatch(comment.setUnattachedComment(null));
    }
  }
}

function isCurrentThreadHidden(props: Props): boolean {
  const { resolvedThreadVisible, commentThreads, currentThreadId } = props;
  if (resolvedThreadVisible || !currentThreadId) return false;
  // An id that isn't in the list yields undefined rather than true, so such a thread stays open.
  return commentThreads.find((thread) => thread.thread_id === currentThreadId)?.resolved === true;
}
