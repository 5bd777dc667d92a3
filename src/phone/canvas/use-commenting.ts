import { useCallback, useState } from 'react';
import { COMMENT_STATE, type CommentState } from './comment-state';
import { useClearDraft } from './comments/new-comment';

/** What the page knows of the comment that is being written, or read. */
export function useCommenting() {
  const [commentState, setCommentState] = useState<CommentState>(COMMENT_STATE.NONE);
  const [isInputVisible, setCommentInputVisible] = useState(false);
  const clearDraft = useClearDraft();
  const close = useCallback(() => {
    setCommentState(COMMENT_STATE.NONE);
    setCommentInputVisible(false);
  }, []);
  const cancel = useCallback(() => {
    close();
    clearDraft();
  }, [close, clearDraft]);
  return {
    commentState,
    setCommentState,
    isInputVisible,
    setCommentInputVisible,
    /** Leaves the text for later. */
    close,
    cancel,
  };
}

export type Commenting = ReturnType<typeof useCommenting>;
