import { useState } from 'react';
import type { ThreadAnnotation, ThreadComment } from '#core';
import { useDraft, useDraftKeys, useHoldDraft, useTakeDraft, useWriteDraft } from './drafts';

/**
 * What the author of a message makes of it. Once begun it is there whenever it is changed again, until it has been
 * saved or given up; whatever becomes of the message meanwhile doesn't replace it.
 */
export function useEditedText(row: ThreadAnnotation | ThreadComment) {
  const key = useDraftKeys().edit(row);
  const begun = useDraft(key);
  const writeDraft = useWriteDraft();
  const takeDraft = useTakeDraft();
  const hold = useHoldDraft();
  const [text, setText] = useState(begun || row.message);
  return {
    text,
    write(written: string) {
      setText(written);
      writeDraft(key, written === row.message ? '' : written);
    },
    giveUp: () => void takeDraft(key),
    /** Answers whom to tell whether it has been saved. */
    send() {
      takeDraft(key);
      return hold(key, text);
    },
  };
}
