import { useCallback, useState } from 'react';
import { COMMENT_STATE, type CommentState } from './comment-state';

/** What the page knows of the comment that is being written, or read. */
export function useCommenting() {
  const [commentState, setCommentState] = useState<CommentState>(COMMENT_STATE.NONE);
  const [isInputVisible, setCommentInputVisible] = useState(false);
  /** Outlives its input: only what was sent or cancelled is gone. */
  const [draft, setDraft] = useState('');
  const [isSending, setSending] = useState(false);
  const cancel = useCallback(() => {
    setCommentState(COMMENT_STATE.NONE);
    setCommentInputVisible(false);
    setDraft('');
  }, []);
  return {
    commentState,
    setCommentState,
    isInputVisible,
    setCommentInputVisible,
    draft,
    setDraft,
    isSending,
    setSending,
    cancel,
  };
}

export type Commenting = ReturnType<typeof useCommenting>;
