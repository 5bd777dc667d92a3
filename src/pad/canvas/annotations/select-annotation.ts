import { useState } from 'react';
import { isAnnotationUnattached } from '#common/annotations/unattached';
import { useSelectionInTime } from '#common/annotations/use-selection-in-time';
import { type Annotation, actions, makePerformer, pauseFollow } from '#core';
import { canvasModule } from '#native/canvas/module';
import { usePageReady } from '../../accessors';
import { openPage } from '../../boards/pages/page-actions';

/** Answers whether the annotation has to wait for its page. */
const useSelect = makePerformer((store, annotation: Annotation): boolean => {
  const { dispatch, getState } = store;
  const { id, type, pageId } = annotation;
  pauseFollow(store, true);
  if (isAnnotationUnattached(getState(), annotation)) {
    canvasModule.cleanActiveAnnotation();
    dispatch(actions.annotation.setActivePosition(type, null));
    dispatch(actions.annotation.setActiveId(type, id));
    return false;
  }
  if (pageId !== getState().quill.activePageId) {
    openPage(store, pageId);
    return true;
  }
  canvasModule.setActiveAnnotation(id);
  return false;
});

/** Selects what was chosen from a list on the canvas, which may have to turn to its page first. */
export function useOnAnnotationListItemSelect(): (annotation: Annotation) => void {
  const select = useSelect();
  const { pageReady } = usePageReady();
  const selectInTime = useSelectionInTime(pageReady);
  const [onSelect] = useState(() => (annotation: Annotation) => {
    selectInTime(select(annotation) ? annotation : undefined);
  });
  return onSelect;
}
