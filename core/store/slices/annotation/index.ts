import type { Action, Reducer } from 'redux';
import { annotationDebug } from '../../../base/logging/annotation-debug';
import { change, slice } from '../../slice';
import { annotationListCases } from './annotation-list';
import { type AnnotationState, initialAnnotationState } from './state';
import { threadReducer } from './threads';

export type {
  AnnotationListState,
  AnnotationState,
  StickerListState,
  ThreadListState,
} from './state';

const listReducer = slice<AnnotationState>(initialAnnotationState, {
  ...annotationListCases,
  /** When the panel was opened too early, the first record tells what was read before. */
  STICKERS_SET_READ_RECORD: (state, { readRecord }) =>
    change(state, {
      sticker: change(state.sticker, {
        readRecord,
        activeReadRecord: state.sticker.activeReadRecord ?? readRecord,
      }),
    }),
  STICKERS_SET_ACTIVE_READ_RECORD: (state, { activeReadRecord }) =>
    change(state, { sticker: change(state.sticker, { activeReadRecord }) }),
});

/** Comment threads and stickers; they stay until those of another board are loaded. */
export const annotationSlice: Reducer<AnnotationState, Action> = (state, action) => {
  if (/^(ANNOTATION|STICKERS)_/.test(action.type)) annotationDebug.Reducer(action.type, action);
  if (action.type.startsWith('THREAD_')) annotationDebug.ThreadReducer(action.type, action);
  const next = listReducer(state, action);
  return change(next, { thread: threadReducer(next.thread, action) });
};
