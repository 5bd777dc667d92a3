import { useSyncExternalStore } from 'react';
import { T } from '../../i18n';
import { offerToCopy } from '../../kit';

interface Writing {
  readonly text: string;
  /** Nobody writes on until the answer is there. */
  readonly isSending: boolean;
}

type Hold = (text: string) => (hasArrived: boolean, hasField: boolean) => void;

/**
 * What is being written in a thread, or for a new one. It outlives its field, which is drawn anew
 * elsewhere when the tablet is turned, and goes away by Escape.
 */
export class Draft {
  readonly #hold: Hold;
  #writing: Writing = { text: '', isSending: false };
  readonly #fields = new Set<() => void>();

  /** What is being sent is held until there is an answer. */
  constructor(hold: Hold) {
    this.#hold = hold;
  }

  readonly subscribe = (listener: () => void) => {
    this.#fields.add(listener);
    return () => this.#fields.delete(listener);
  };
  readonly get = () => this.#writing;

  write(text: string): void {
    this.#set({ text, isSending: false });
  }

  /**
   * Only what has arrived leaves the field. If that has gone, the text waits until it opens again. A failure may
   * turn out to be none, when its author may have gone on from there. `onAnswer` hears of the first answer alone.
   */
  send(
    start: (text: string, answer: (result: { errMsg: string }) => void) => void,
    onAnswer?: () => void,
  ): void {
    const { text } = this.#writing;
    this.#set({ text, isSending: true });
    const settle = this.#hold(text);
    let hasFailed = false;
    start(text, ({ errMsg }) => {
      if (hasFailed) {
        settle(true, true);
        if (this.#writing.text === text && !this.#writing.isSending) this.write('');
        return;
      }
      const hasArrived = errMsg === 'success';
      hasFailed = !hasArrived;
      const hasField = this.#fields.size > 0;
      settle(hasArrived, hasField);
      this.write(hasArrived ? '' : text);
      if (!hasArrived && !hasField) {
        offerToCopy(text, { key: 'default', text: T('comment-add-comment-failed') });
      }
      onAnswer?.();
    });
  }

  #set(writing: Writing) {
    this.#writing = writing;
    for (const listener of this.#fields) listener();
  }
}

export const useDraft = (draft: Draft) => useSyncExternalStore(draft.subscribe, draft.get);

export const useIsSending = (draft: Draft) =>
  useSyncExternalStore(draft.subscribe, () => draft.get().isSending);
