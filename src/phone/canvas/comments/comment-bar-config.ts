import { actions, CanvasModes, EventBus, makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import { PhoneEventNames } from '../../accessors';
import { T } from '../../i18n';
import { router } from '../../router';
import type { CommentState } from '../comment-state';
import { useLeaveCommentMode } from '../leaving';
import type { Commenting } from '../use-commenting';

export interface CommentBarConfig {
  title: string;
  /** On the way back, which ends what the title tells. */
  backTitle: string;
  onCommentBarBackBtnPress: () => void;
  onCommentBarMenuBtnPress: () => void;
}

type Way = Omit<CommentBarConfig, 'onCommentBarMenuBtnPress'>;

const useStopCommenting = makePerformer(({ dispatch }) => {
  dispatch(actions.quill.setCanvasMode(CanvasModes.NONE));
});

const useLeaveUnattached = makePerformer(({ dispatch }) => {
  dispatch(actions.comment.setCurrentThreadId(''));
  dispatch(actions.comment.setUnattachedComment(null));
  router.pop();
});

/** What the bar of comment mode says and does, by what the user is doing. */
export function useCommentBarConfig({
  commentState,
  setCommentState,
  close,
  cancel,
}: Commenting): CommentBarConfig {
  const stopCommenting = useStopCommenting();
  const leaveCommentMode = useLeaveCommentMode();
  const leaveUnattached = useLeaveUnattached();
  const backTitle = T('Comments', { id: 'Cancel' });
  const ways: Record<CommentState, Way> = {
    NONE: {
      title: T('Comments', { id: 'COMMENTS' }),
      backTitle: T('Comments', { id: 'EXIT' }),
      onCommentBarBackBtnPress() {
        // Words may wait here that the user doesn't see now.
        close();
        leaveCommentMode();
      },
    },
    ADD: {
      title: T('Comments', { id: 'Add' }),
      backTitle,
      onCommentBarBackBtnPress() {
        canvasModule.cleanPendingComment();
        cancel();
      },
    },
    REPLY: {
      title: T('Comments', { id: 'ReplyComment' }),
      backTitle,
      onCommentBarBackBtnPress() {
        canvasModule.cleanPendingComment();
        EventBus.default.emit(PhoneEventNames.HIDE_COMMENT_THREAD_PAGE);
        setCommentState('NONE');
      },
    },
    // The sheet in which a comment is edited has its own way back.
    EDIT: {
      title: T('Comments', { id: 'EditComment' }),
      backTitle,
      onCommentBarBackBtnPress() {},
    },
    UNATTACHED: {
      title: T('BoardPage', { id: 'UnattachedComments' }),
      backTitle,
      onCommentBarBackBtnPress: leaveUnattached,
    },
  };
  return { ...ways[commentState], onCommentBarMenuBtnPress: stopCommenting };
}
