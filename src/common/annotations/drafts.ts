import {
  type AppState,
  type AppStore,
  actions,
  makePerformer,
  makeReader,
  memoizeLast,
  type Performing,
  type ThreadAnnotation,
  type ThreadComment,
  uuidv4,
} from '#core';

const keysOf = memoizeLast((userId: string) => ({
  newThread: (boardId: string) => `${userId}/new/${boardId}`,
  reply: ({ id }: ThreadAnnotation) => `${userId}/reply/${id}`,
  edit: (row: ThreadAnnotation | ThreadComment) =>
    `${userId}/edit/${'commentId' in row ? row.commentId : row.id}`,
}));

/**
 * By what a text that is being written is kept, until it is sent or given up. It waits for its author,
 * whoever else uses the device meanwhile.
 */
export const useDraftKeys = makeReader(({ auth }) => keysOf(auth.result?.user.userId ?? ''));

/** Something is being written for a new thread. */
export const isThreadBegun = ({ annotation, auth, channel }: AppState): boolean => {
  const { newThread } = keysOf(auth.result?.user.userId ?? '');
  return annotation.thread.idToSavedInputMessage.has(newThread(channel.activeBoard.boardId));
};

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
function restoreDraft({ dispatch, getState }: Performing, key: string, text: string): void {
  const texts = getState().annotation.thread.idToSavedInputMessage;
  const place = texts.get(key) ? refused(key) : key;
  const message = [texts.get(place), text].filter(Boolean).join('\n\n');
  dispatch(actions.thread.saveInputMessage(place, message));
}

/** Where a text is kept while it is being sent. */
const onItsWay = (key: string) => `sent/${uuidv4()}/${key}`;
const withoutWay = (key: string) => key.replace(/^sent\/[^/]+\//, '');

const authorOf = ({ getState }: Performing) => getState().auth.result?.user.userId;

/** Takes a text away again that its author was given back for nothing, unless it was changed meanwhile. */
function forget({ dispatch, getState }: Performing, key: string, text: string): void {
  const texts = getState().annotation.thread.idToSavedInputMessage;
  const place = [key, refused(key)].find((each) => texts.get(each) === text);
  if (place) dispatch(actions.thread.saveInputMessage(place, ''));
}

/**
 * Keeps a text that is being sent. The function given back is told whether it has arrived; otherwise its author
 * gets it back. It may hear later that the text has arrived after all.
 */
export const useHoldDraft = makePerformer((store, key: string, text: string) => {
  const place = onItsWay(key);
  store.dispatch(actions.thread.saveInputMessage(place, text));
  let wasGivenBack = false;
  return (hasArrived: boolean): void => {
    store.dispatch(actions.thread.saveInputMessage(place, ''));
    if (hasArrived && wasGivenBack) forget(store, key, text);
    wasGivenBack = !hasArrived;
    if (wasGivenBack) restoreDraft(store, key, text);
  };
});

/**
 * What was written in a thread that can't be answered any more, as somebody else has deleted it or its page, waits
 * for the next new one on the board. Answers whether there was anything.
 */
export const useKeepReply = makePerformer((store, thread: ThreadAnnotation): boolean => {
  const { annotation, channel, quill, ui } = store.getState();
  const userId = authorOf(store) ?? '';
  // Until then the threads are those of another board.
  if (!ui.attachmentsLoaded || quill.pages.length === 0) return false;
  const hasPage = quill.pages.some(({ pageId }) => pageId === thread.pageId);
  const isThere = annotation.thread.annotations.some(({ id }) => id === thread.id);
  const isClosed = isThere ? !hasPage : hasPage && thread.creator.userId !== userId;
  if (!isClosed) return false;
  const keys = keysOf(userId);
  const reply = keys.reply(thread);
  const places = [reply, refused(reply)];
  const texts = places.flatMap((key) => annotation.thread.idToSavedInputMessage.get(key) ?? []);
  for (const key of places) store.dispatch(actions.thread.saveInputMessage(key, ''));
  for (const text of texts) restoreDraft(store, keys.newThread(channel.activeBoard.boardId), text);
  return texts.length > 0;
});

type Drafts = Readonly<Record<string, string>>;

interface DraftStorage {
  getDrafts(): Promise<Drafts>;
  saveDrafts(drafts: Drafts): void;
}

/**
 * Texts outlast the application, which devices end as they need room. One that was being sent then goes
 * back to its author, who sees whether it has arrived.
 */
export async function keepDrafts(store: AppStore, storage: DraftStorage): Promise<void> {
  const drafts = Object.entries(await storage.getDrafts());
  const wasSent = ([key]: [string, string]) => withoutWay(key) !== key;
  // The field is for what was being written.
  for (const [key, text] of [
    ...drafts.filter((each) => !wasSent(each)),
    ...drafts.filter(wasSent),
  ]) {
    restoreDraft(store, withoutWay(key), text);
  }
  let kept: ReadonlyMap<string, string> | undefined;
  const keep = () => {
    const texts = store.getState().annotation.thread.idToSavedInputMessage;
    if (texts === kept) return;
    kept = texts;
    storage.saveDrafts(Object.fromEntries(texts));
  };
  keep();
  store.subscribe(keep);
}
