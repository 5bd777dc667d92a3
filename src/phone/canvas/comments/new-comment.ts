import { actions, makePerformer, makeReader } from '#core';

const { saveInputMessage } = actions.thread;

/** What is written for a new thread stays with its board until it is sent or cancelled. */
const draftIn = (boardId: string) => `new/${boardId}`;
/** Waits, after a failure, until the field is free. */
const refusedIn = (boardId: string) => `refused/${boardId}`;

export const useDraft = makeReader(
  ({ annotation, channel }) =>
    annotation.thread.idToSavedInputMessage.get(draftIn(channel.activeBoard.boardId)) ?? '',
);

export const useWriteDraft = makePerformer(({ dispatch, getState }, text: string) => {
  dispatch(saveInputMessage(draftIn(getState().channel.activeBoard.boardId), text));
});

/** Empties the field, for what could not be sent before if there is anything. */
export const useClearDraft = makePerformer(({ dispatch, getState }) => {
  const { annotation, channel } = getState();
  const { boardId } = channel.activeBoard;
  const refused = annotation.thread.idToSavedInputMessage.get(refusedIn(boardId)) ?? '';
  dispatch(saveInputMessage(draftIn(boardId), refused));
  dispatch(saveInputMessage(refusedIn(boardId), ''));
});

/** Gives a text back that could not be sent. */
export const useReturnDraft = makePerformer(
  ({ dispatch, getState }, boardId: string, text: string) => {
    const texts = getState().annotation.thread.idToSavedInputMessage;
    const place = texts.get(draftIn(boardId)) ? refusedIn(boardId) : draftIn(boardId);
    const message = [texts.get(place), text].filter(Boolean).join('\n\n');
    dispatch(saveInputMessage(place, message));
  },
);
