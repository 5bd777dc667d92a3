import {
  actions,
  makePerformer,
  makeReader,
  memoizeLast,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';

const keysOf = memoizeLast((userId: string) => ({
  newThread: (boardId: string) => `${userId}/new/${boardId}`,
  reply: ({ id }: ThreadAnnotation) => `${userId}/reply/${id}`,
  edit: (row: ThreadAnnotation | ThreadComment) =>
    `${userId}/edit/${'commentId' in row ? row.commentId : row.id}`,
}));

/**
 * By what a text that is being written is kept, until it is sent or given up. It waits for its author,
 * whoever else uses the phone meanwhile.
 */
export const useDraftKeys = makeReader(({ auth }) => keysOf(auth.result?.user.userId ?? ''));

/** Where a text that could not be sent waits until the field is free. */
const refused = (key: string) => `refused/${key}`;

export const useDraft = makeReader(
  ({ annotation }, key: string) => annotation.thread.idToSavedInputMessage.get(key) ?? '',
);

export const useWriteDraft = makePerformer(({ dispatch }, key: string, text: string) => {
  dispatch(actions.thread.saveInputMessage(key, text));
});

/** Empties the field, which then gets what could not be sent before. Gives back what stood there. */
export const useTakeDraft = makePerformer(({ dispatch, getState }, key: string): string => {
  const texts = getState().annotation.thread.idToSavedInputMessage;
  dispatch(actions.thread.saveInputMessage(key, texts.get(refused(key)) ?? ''));
  dispatch(actions.thread.saveInputMessage(refused(key), ''));
  return texts.get(key) ?? '';
});

/** Gives a text back that could not be sent. Something else may have been begun by then. */
export const useReturnDraft = makePerformer(({ dispatch, getState }, key: string, text: string) => {
  const texts = getState().annotation.thread.idToSavedInputMessage;
  const place = texts.get(key) ? refused(key) : key;
  const message = [texts.get(place), text].filter(Boolean).join('\n\n');
  dispatch(actions.thread.saveInputMessage(place, message));
});
