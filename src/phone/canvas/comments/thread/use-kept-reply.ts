import { useKeepReply } from '#common/annotations/drafts';
import type { ThreadAnnotation } from '#core';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';

/** The function keeps what was written in a thread if that is deleted, and tells its author. */
export function useKeptReply(): (thread: ThreadAnnotation) => void {
  const keepReply = useKeepReply();
  return (thread) => {
    if (keepReply(thread)) showToast(T('comment-reply-kept'));
  };
}
