import { useSyncExternalStore } from 'react';
import { useDraft, useHoldDraft, useTakeDraft, useWriteDraft } from '#common/annotations/drafts';
import { T } from '../../i18n';
import { offerToCopy } from '../../kit';

/**
 * Where something is written: in a thread, or for a new one. It outlives its field, which is drawn anew
 * elsewhere when the tablet is turned. The text itself is kept by its key, until it has arrived.
 */
export class Draft {
  readonly key: string;
  #sent: string | undefined;
  readonly #fields = new Set<() => void>();

  constructor(key: string) {
    this.key = key;
  }

  readonly subscribe = (listener: () => void) => {
    this.#fields.add(listener);
    return () => this.#fields.delete(listener);
  };
  /** What is on its way. Nobody writes on until there is an answer. */
  readonly getSent = () => this.#sent;

  get hasField(): boolean {
    return this.#fields.size > 0;
  }

  setSent(text: string | undefined): void {
    this.#sent = text;
    for (const listener of this.#fields) listener();
  }
}

const useSent = (draft: Draft) => useSyncExternalStore(draft.subscribe, draft.getSent);

export const useIsSending = (draft: Draft) => useSent(draft) !== undefined;

type Start = (text: string, answer: (result: { errMsg: string }) => void) => void;

/** The text of a field, and what is done with it. */
export function useDraftField(draft: Draft) {
  const { key } = draft;
  const kept = useDraft(key);
  const sent = useSent(draft);
  const write = useWriteDraft();
  const take = useTakeDraft();
  const hold = useHoldDraft();
  return {
    text: sent ?? kept,
    isSending: sent !== undefined,
    write: (text: string) => write(key, text),
    /**
     * Only what has arrived leaves the field. A failure may turn out to be none, when its author may have
     * gone on from there. `onAnswer` hears of the first answer alone.
     */
    send(start: Start, onAnswer?: () => void): void {
      const text = take(key);
      const settle = hold(key, text);
      draft.setSent(text);
      let isAnswered = false;
      start(text, ({ errMsg }) => {
        const hasArrived = errMsg === 'success';
        settle(hasArrived);
        if (isAnswered) return;
        isAnswered = true;
        if (!hasArrived && !draft.hasField) {
          offerToCopy(text, T('comment-add-comment-failed'));
        }
        draft.setSent(undefined);
        onAnswer?.();
      });
    },
  };
}
