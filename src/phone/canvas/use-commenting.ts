/*
 * Holds the state of the comment panel and the key under which its text is kept. There are two
 * ways out: `close` resets the panel alone, and `cancel` does the same and then takes the draft.
 */
import { useCallback, useState } from 'react';
import { useDraftKeys, useTakeDraft } from '#common/annotations/drafts';
import { useActiveBoardId } from '#core';
import { COMMENT_STATE, type CommentState } from './comment-state';

/** What the page knows of the comment that is being written, or read. */
export function useCommenting() {
  const [commentState, setCommentState] = useState<CommentState>(COMMENT_STATE.NONE);
  const [isInputVisible, setCommentInputVisible] = useState(false);
  // Made from the active board's id, so `cancel` is built anew when another board becomes active.
  const draftKey = useDraftKeys().newThread(useActiveBoardId());
  const takeDraft = useTakeDraft();
  const close = useCallback(() => {
    setCommentState(COMMENT_STATE.NONE);
    setCommentInputVisible(false);
  }, []);
  const cancel = useCallback(() => {
    close();
    takeDraft(draftKey);
  }, [close, takeDraft, draftKey]);
  return {
    commentState,
    setCommentState,
    isInputVisible,
    setCommentInputVisible,
    draftKey,
    /** Leaves the text for later. */
    close,
    cancel,
  };
}

export type Commenting = ReturnType<typeof useCommenting>;
