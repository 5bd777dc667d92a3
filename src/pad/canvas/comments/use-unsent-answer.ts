import { useEffect, useEffectEvent } from 'react';
import { makePerformer, type ThreadAnnotation } from '#core';
import { clipboard } from '#native/device/clipboard';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

const useWasDeleted = makePerformer(
  ({ getState }, id: string) => getState().annotation.thread.lastDeleted?.id === id,
);

/** Long enough to understand what has happened. */
const TIME_TO_COPY = 10_000;

/** Gives an answer back to its author when somebody else deletes the thread under it. */
export function useUnsentAnswer({ id, creator }: ThreadAnnotation, text: string): void {
  const { userId } = useAuthState();
  const wasDeleted = useWasDeleted();
  const leave = useEffectEvent(() => {
    if (text === '' || creator.userId === userId || !wasDeleted(id)) return;
    showToast({
      key: 'unsent-answer',
      text: T('comment-answer-unsent'),
      countDown: TIME_TO_COPY,
      positiveText: T('comment-answer-copy'),
      positiveCallback: () => clipboard.setString(text),
    });
  });
  useEffect(() => () => leave(), []);
}
