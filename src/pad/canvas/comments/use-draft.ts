import { type RefObject, useState } from 'react';

/** What is being written in a thread, or for a new one. */
export interface Draft {
  readonly threadId: string;
  readonly text: string;
}

export const NO_DRAFT: Draft = { threadId: '', text: '' };

/**
 * The text of a field that may be drawn anew elsewhere: when the tablet is turned, the thread changes
 * between a place beside its marker and a dialog.
 */
export function useDraft(
  draft: RefObject<Draft>,
  threadId: string,
): [string, (text: string) => void] {
  const [text, setText] = useState(() =>
    draft.current.threadId === threadId ? draft.current.text : '',
  );
  const change = (next: string) => {
    draft.current = { threadId, text: next };
    setText(next);
  };
  return [text, change];
}
