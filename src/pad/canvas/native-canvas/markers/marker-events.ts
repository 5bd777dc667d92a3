import { useMemo, useState } from 'react';
import { askFor } from '#common/ask-for';
import { readActiveMarker, readMovedMarker } from '#common/canvas/marker-messages';
import {
  type AnnotationPosition,
  type AnnotationType,
  type AppState,
  actions,
  annotationMovingPhase,
  annotationType,
  annotationUtils,
  makePerformer,
  pauseFollow,
} from '#core';
import type { CanvasViewEvents } from '#native/canvas/view';
import { T } from '../../../i18n';
import { deleteSticker, isAnnotationUnattached } from '../../annotations';

const { annotation } = actions;
const { CommentThread, Sticker } = annotationType;

type MarkerEvents = Pick<
  CanvasViewEvents,
  | 'onAnnotationMarkerActive'
  | 'onAnnotationMarkerCleanActive'
  | 'onAnnotationMarkerUpdate'
  | 'onAnnotationMarkerDelete'
>;

/** How the marker in use stands to what lies under it. */
export interface MarkerLink {
  /** There is something that it can be tied to. */
  linkable: boolean;
  /** It is tied to it. */
  linked: boolean;
}

const isTied = ({ magnetId }: AnnotationPosition) => magnetId !== '' && magnetId !== '0';

const isKind = (type: number): type is AnnotationType => type === CommentThread || type === Sticker;

/** The page of the open thread is gone. It has no marker, so that none can close it. */
function isOpenThreadUnattached(state: AppState): boolean {
  const { activeId, annotations } = state.annotation.thread;
  return isAnnotationUnattached(
    state,
    annotations.find(({ id }) => id === activeId),
  );
}

const useMarkerAnswers = makePerformer(
  (store, setLink: (link: MarkerLink) => void): MarkerEvents => {
    const { dispatch, getState } = store;
    return {
      onAnnotationMarkerActive({ type, config, linkable }) {
        pauseFollow(store, true);
        if (!isKind(type)) return;
        const { id, position } = readActiveMarker(config);
        dispatch(annotation.setActiveId(type, id));
        dispatch(annotation.setActivePosition(type, position));
        if (type === CommentThread) setLink({ linkable, linked: isTied(position) });
      },
      onAnnotationMarkerCleanActive({ type }) {
        if (!isKind(type)) return;
        if (type === CommentThread && isOpenThreadUnattached(getState())) return;
        dispatch(annotation.setActiveId(type, null));
        dispatch(annotation.setActivePosition(type, null));
      },
      onAnnotationMarkerUpdate({ boardId, pageId, phase, config, linkable }) {
        const { type, id, position } = readMovedMarker(config);
        // Others may move by themselves, with the objects on which they stand.
        const isInUse = !id || id === getState().annotation.thread.activeId;
        if (isInUse) setLink({ linkable, linked: isTied(position) });
        if (phase !== annotationMovingPhase.End) return;
        if (!id) {
          dispatch(annotation.setActivePosition(type, position));
          return;
        }
        const move = annotationUtils.createMove(type, boardId, pageId, id, position);
        askFor(store, annotation.sagaMoveAnnotation(move), { failed: T('toast-move-failed') });
      },
      onAnnotationMarkerDelete({ type, boardId, pageId, markerId }) {
        if (!isKind(type)) return;
        const select = annotationUtils.createSelect(type, boardId, pageId, markerId);
        deleteSticker(store, select);
      },
    };
  },
);

/** What is done when people select, move and delete markers on the canvas. */
export function useMarkerEvents(): { events: MarkerEvents; link: MarkerLink } {
  const [link, setLink] = useState<MarkerLink>({ linkable: false, linked: false });
  const getAnswers = useMarkerAnswers();
  const events = useMemo(() => getAnswers(setLink), [getAnswers]);
  return { events, link };
}
