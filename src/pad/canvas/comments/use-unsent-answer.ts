import { useEffect, useEffectEvent } from 'react';
import { makePerformer, SidePanelModes, type ThreadAnnotation } from '#core';
import { T } from '../../i18n';
import { giveBack } from '../../kit';
import { isAnnotationUnattached } from '../annotations';

/** The thread was taken away under its reader, alone or with its page. */
const useWasTaken = makePerformer(({ getState }, { id, pageId, creator }: ThreadAnnotation) => {
  const state = getState();
  const { annotations, activeId } = state.annotation.thread;
  if (!annotations.some((thread) => thread.id === id)) {
    return creator.userId !== state.auth.result?.user.userId;
  }
  const { sidePanelVisible, sidePanelMode } = state.ui;
  const isPanelOpen = sidePanelVisible && sidePanelMode === SidePanelModes.COMMENTS;
  // The panel of comments goes on showing it.
  const isShown = activeId === id && isPanelOpen;
  return !isShown && isAnnotationUnattached(state, { pageId });
});

/** Gives an answer back to its author when somebody else deletes the thread or page under it. */
export function useUnsentAnswer(thread: ThreadAnnotation, text: string): void {
  const wasTaken = useWasTaken();
  const leave = useEffectEvent(() => {
    if (text === '' || !wasTaken(thread)) return;
    giveBack(text, { key: 'unsent-answer', text: T('comment-answer-unsent') });
  });
  useEffect(() => () => leave(), []);
}
