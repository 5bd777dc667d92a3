import { actions, annotationType, makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';

const { CommentThread } = annotationType;

/** Leaves the thread, or the place where one was to begin. */
export const useCloseThread = makePerformer(({ dispatch }) => {
  canvasModule.cleanActiveAnnotation();
  canvasModule.cleanPendingComment();
  dispatch(actions.annotation.setActivePosition(CommentThread, null));
  dispatch(actions.annotation.setActiveId(CommentThread, null));
});
