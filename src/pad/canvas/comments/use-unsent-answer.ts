import { useEffect, useEffectEvent, useState } from 'react';
import { type AppState, isLed, makePerformer, SidePanelModes, type ThreadAnnotation } from '#core';
import { T } from '../../i18n';
import { offerToCopy } from '../../kit';
import { isAnnotationUnattached } from '../annotations';

/** Where somebody writes. */
const placeOf = ({ channel, quill, ui }: AppState) => ({
  boardId: channel.activeBoard.boardId,
  pageId: quill.activePageId,
  isPresentation: ui.presentationOn,
  ownWork: quill.ownWork,
});
type Place = ReturnType<typeof placeOf>;

const isListed = ({ annotation }: AppState, { id }: ThreadAnnotation) =>
  annotation.thread.annotations.some((thread) => thread.id === id);

/** With the panel of comments open, a thread goes on without its page. */
function staysOpen(state: AppState, thread: ThreadAnnotation): boolean {
  const { sidePanelVisible, sidePanelMode } = state.ui;
  const isPanelOpen = sidePanelVisible && sidePanelMode === SidePanelModes.COMMENTS;
  const isActive = state.annotation.thread.activeId === thread.id && isListed(state, thread);
  return isActive && isPanelOpen && isAnnotationUnattached(state, thread);
}

/** The thread was taken away under its reader, alone or with its page. */
const wasTaken = (state: AppState, thread: ThreadAnnotation): boolean =>
  isListed(state, thread)
    ? isAnnotationUnattached(state, thread)
    : thread.creator.userId !== state.auth.result?.user.userId;

/** By whom the user follows, or by a late answer. Turning the page by hand is work of their own. */
function wasLedAway(state: AppState, from: Place): boolean {
  const { pageId, isPresentation, ownWork } = placeOf(state);
  const isTurned = pageId !== from.pageId;
  if (isLed(state)) return isTurned || isPresentation !== from.isPresentation;
  return isTurned && ownWork === from.ownWork;
}

const usePlace = makePerformer(({ getState }) => placeOf(getState()));

/** Why the field has gone, unless the user has closed it or gone elsewhere. */
const useLoss = makePerformer(({ getState }, from: Place, thread?: ThreadAnnotation) => {
  const state = getState();
  const { boardId } = placeOf(state);
  // On another board the thread only seems to be gone. The answer waits there.
  if (boardId && boardId !== from.boardId) return undefined;
  if (thread && staysOpen(state, thread)) return undefined;
  if (thread && wasTaken(state, thread)) return 'comment-answer-unsent';
  if (boardId !== from.boardId) return undefined;
  const isPageGone = !thread && isAnnotationUnattached(state, from);
  return isPageGone || wasLedAway(state, from) ? 'comment-page-turned' : undefined;
});

/** Gives an answer, or a new comment, back to its author when others take away where it belongs. */
export function useUnsentAnswer(thread: ThreadAnnotation | undefined, text: string): void {
  const [from] = useState(usePlace());
  const lossOf = useLoss();
  const leave = useEffectEvent(() => {
    const loss = text === '' ? undefined : lossOf(from, thread);
    if (loss) offerToCopy(text, T(loss));
  });
  useEffect(() => () => leave(), []);
}
