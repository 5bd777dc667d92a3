/*
 * Turns what the native canvas reports about comment markers into changes of the store, the
 * comment state and the open pages. Selecting a known marker opens its thread after a short pause,
 * and selecting a free spot begins a new comment. A drag closes the thread, and its end sends the
 * move to the service. The handlers share one timer, which a new selection, a lost selection, a
 * drag or the unmounting cancels.
 */
import { useEffect, useState } from 'react';
import { askFor } from '#common/ask-for';
import { readActiveMarker, readMovedMarker } from '#common/canvas/marker-messages';
import {
  actions,
  annotationMovingPhase,
  annotationType,
  annotationUtils,
  EventBus,
  makePerformer,
} from '#core';
import type { CanvasViewEvents } from '#native/canvas/view';
import { orientationModule } from '#native/orientation';
import { activeThreadOf, isAnnotationUnattached, PhoneEventNames } from '../../accessors';
import { T } from '../../i18n';
import { router } from '../../router';
import { COMMENT_STATE } from '../comment-state';
import type { Commenting } from '../use-commenting';

const { annotation } = actions;
const { CommentThread } = annotationType;

type MarkerEvents = Pick<
  CanvasViewEvents,
  'onAnnotationMarkerActive' | 'onAnnotationMarkerCleanActive' | 'onAnnotationMarkerUpdate'
>;

type CommentSetters = Pick<Commenting, 'setCommentState' | 'setCommentInputVisible'>;

/** Milliseconds in which a touch may still become the drag of a marker. */
const PAUSE = 200;

const useAnswers = makePerformer((store, page: CommentSetters) => {
  const { dispatch, getState } = store;
  const { setCommentState, setCommentInputVisible } = page;
  let opening: ReturnType<typeof setTimeout> | undefined;
  const cancelOpening = () => clearTimeout(opening);

  // A thread that the store does not list opens no page, though its id still becomes the active
  // one.
  const isKnown = (threadId: string) =>
    getState().annotation.thread.annotations.some(({ id }) => id === threadId);
  const isActiveUnattached = () => isAnnotationUnattached(getState(), activeThreadOf(getState()));

  // Runs from the timer as well, when another page may already lie above the canvas or the canvas
  // may be gone.
  const openThread = () => {
    if (router.currentScene !== 'CanvasPage') return;
    router.push('CommentThreadPage', { setCommentState });
    setCommentState(COMMENT_STATE.REPLY);
  };

  const events: MarkerEvents = {
    onAnnotationMarkerActive({ type, config }) {
      if (type !== CommentThread) return;
      orientationModule.lockToPortrait();
      const { id, position } = readActiveMarker(config);
      cancelOpening();
      setCommentInputVisible(id === '');
      if (id === '') {
        // It has no marker that the canvas could have reported as left.
        if (isActiveUnattached()) router.pop('CommentThreadPage');
        setCommentState(COMMENT_STATE.ADD);
      } else if (isKnown(id)) {
        opening = setTimeout(openThread, PAUSE);
      }
      // Comes after the check above, which still has to read the thread that was active before.
      dispatch(annotation.setActiveId(type, id));
      dispatch(annotation.setActivePosition(type, position));
    },

    onAnnotationMarkerCleanActive({ type }) {
      setCommentState(COMMENT_STATE.NONE);
      setCommentInputVisible(false);
      cancelOpening();
      EventBus.default.emit(PhoneEventNames.HIDE_COMMENT_THREAD_PAGE);
      // A thread without a marker stays active, since a marker that loses its selection says
      // nothing about it.
      if (type === CommentThread && !isActiveUnattached()) dispatch(annotation.clearActive(type));
    },

    onAnnotationMarkerUpdate({ boardId, pageId, phase, config }) {
      if (phase === annotationMovingPhase.Moving) {
        // The touch has turned out to be a drag, so its thread must not open in the middle of it.
        cancelOpening();
        router.pop('CommentThreadPage');
      }
      if (phase !== annotationMovingPhase.End) return;
      const { type, id, position } = readMovedMarker(config);
      // Without an id the marker is that of a comment still to be sent: its new position is noted,
      // and the service is not asked.
      if (!id) {
        dispatch(annotation.setActivePosition(type, position));
        return;
      }
      // The drag has closed the page of this thread, so it comes back at once, without the pause.
      if (id === activeThreadOf(getState())?.id) openThread();
      const move = annotationUtils.createMove(type, boardId, pageId, id, position);
      askFor(store, annotation.sagaMoveAnnotation(move), {
        failed: T('comment-edit-comment-failed'),
      });
    },
  };
  return { events, cancelOpening };
});

/** What is done when the user touches markers, or a free spot, on the canvas. */
export function useMarkerEvents(page: CommentSetters): MarkerEvents {
  const getAnswers = useAnswers();
  // Made once, because the timer lives in their closure: handlers made anew could not cancel an
  // opening that earlier ones had begun. They also keep the setters of the first draw.
  const [{ events, cancelOpening }] = useState(() => getAnswers(page));
  useEffect(() => cancelOpening, [cancelOpening]);
  return events;
}
