import {
  type ActionCallback,
  type ActionCallbackResult,
  type Annotation,
  type AppState,
  isUnanswered,
  type Performing,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';

const idOf = ({ id, commentId }: { id?: string; commentId?: string } = {}) => commentId ?? id;

/** Each message stands for one sending only, however often the same is written. */
const accountedFor = new Set<string | undefined>();

/** Ends the wait for a message that was told to have failed, by its author, place and text. */
const waits = new Map<string, () => void>();

interface Sending<Sent> {
  text: string;
  /** The thread or the page to which it goes. */
  placeId: string;
  messagesIn(state: AppState): readonly (Sent & (ThreadAnnotation | ThreadComment))[];
  /** Does what else the answer would have brought about, after its sender has heard of the success. */
  onFound?(sent: Sent): void;
}

/**
 * The service may have taken a message of which only the answer got lost. Then the live session brings it:
 * something new by the same user with the same text, at the same place. Whoever was told of a failure by then
 * hears of the success as well.
 */
export function orToldLive<Sent extends Annotation | ThreadComment>(
  { getState, subscribe }: Performing,
  { text, placeId, messagesIn, onFound }: Sending<Sent>,
  callback: ActionCallback<Sent>,
): ActionCallback<Sent> {
  const userIdIn = ({ auth }: AppState) => auth.result?.user.userId;
  const author = userIdIn(getState());
  const known = new Set(messagesIn(getState()).map(idOf));
  // The service leaves out what keyboards add at the end.
  const sentText = text.trim();
  const findSent = () =>
    messagesIn(getState()).find((message) => {
      const isOurs = message.creator.userId === author && message.message.trim() === sentText;
      return isOurs && !known.has(idOf(message)) && !accountedFor.has(idOf(message));
    });
  const key = `${author}/${placeId}/${sentText}`;
  // Sent again, it is this sending that what comes stands for: the last one may never have arrived.
  waits.get(key)?.();
  const succeed = (data: Sent) => {
    accountedFor.add(idOf(data));
    callback({ errMsg: 'success', data } as ActionCallbackResult<Sent>);
  };
  const take = (sent: Sent) => {
    succeed(sent);
    onFound?.(sent);
  };

  return (result) => {
    if (result.errMsg === 'success') {
      succeed(result.data as Sent);
      return;
    }
    const sent = isUnanswered(result.data) ? findSent() : undefined;
    if (sent) {
      take(sent);
      return;
    }
    callback(result);
    if (!isUnanswered(result.data)) return;
    let looked = getState().annotation.thread.annotations;
    const unsubscribe = subscribe(() => {
      const state = getState();
      if (userIdIn(state) !== author) {
        stop();
        return;
      }
      const { annotations } = state.annotation.thread;
      if (annotations === looked) return;
      looked = annotations;
      const late = findSent();
      if (!late) return;
      stop();
      take(late);
    });
    const stop = () => {
      unsubscribe();
      waits.delete(key);
    };
    waits.set(key, stop);
  };
}
