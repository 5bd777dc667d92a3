import {
  actions,
  annotationType,
  CanvasModes,
  makePerformer,
  type ThreadAnnotation,
  turnToPage,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { isAnnotationUnattached } from '../../../accessors';
import { router } from '../../../router';

const KEY = 'AllCommentPage';

/**
 * Leads back to the canvas, to the marker of the thread; the canvas then opens what belongs to it.
 * On another page the marker has to wait until that page is there.
 */
export const useOpenThread = makePerformer(
  (store, thread: ThreadAnnotation, selectLater: (thread: ThreadAnnotation) => void) => {
    const { dispatch, getState } = store;
    if (router.currentScene !== KEY) return;
    const { id, pageId } = thread;
    const select = () => dispatch(actions.annotation.setActiveId(annotationType.CommentThread, id));
    dispatch(actions.quill.setCanvasMode(CanvasModes.COMMENT));

    if (isAnnotationUnattached(getState(), thread)) {
      select();
      router.pop(KEY);
      router.push('CommentThreadPage');
    } else if (pageId === getState().quill.activePageId) {
      canvasModule.cleanActiveAnnotation();
      select();
      canvasModule.setActiveAnnotation(id);
      router.pop(KEY);
    } else {
      select();
      selectLater(thread);
      turnToPage(store, pageId);
      router.pop(KEY);
    }
  },
);
