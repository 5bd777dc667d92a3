import type {
  ActionCallback,
  ActionCallbackResult,
  Annotation,
  AppState,
  Performing,
  ThreadAnnotation,
  ThreadComment,
} from '#core';
import { isUnanswered } from '../network/unanswered';

const idOf = ({ id, commentId }: { id?: string; commentId?: string } = {}) => commentId ?? id;

/** Each message stands for one sending only, however often the same is written. */
const accountedFor = new Set<string | undefined>();

/**
 * The service may have taken a message of which only the answer got lost. Then the live session brings it:
 * something new by the same user with the same text, among these. Whoever was told of a failure by then
 * hears of the success as well.
 */
export function orToldLive<Sent extends Annotation | ThreadComment>(
  { getState, subscribe }: Performing,
  text: string,
  messagesIn: (state: AppState) => readonly (Sent & (ThreadAnnotation | ThreadComment))[],
  callback: ActionCallback<Sent>,
): ActionCallback<Sent> {
  const userIdIn = ({ auth }: AppState) => auth.result?.user.userId;
  const author = userIdIn(getState());
  const known = new Set(messagesIn(getState()).map(idOf));
  const findSent = () =>
    messagesIn(getState()).find((message) => {
      const isOurs = message.creator.userId === author && message.message === text;
      return isOurs && !known.has(idOf(message)) && !accountedFor.has(idOf(message));
    });
  const succeed = (data: Sent) => {
    accountedFor.add(idOf(data));
    callback({ errMsg: 'success', data } as ActionCallbackResult<Sent>);
  };

  return (result) => {
    if (result.errMsg === 'success') {
      succeed(result.data as Sent);
      return;
    }
    const sent = isUnanswered(result.data) ? findSent() : undefined;
    if (sent) {
      succeed(sent);
      return;
    }
    callback(result);
    if (!isUnanswered(result.data)) return;
    let looked = getState().annotation.thread.annotations;
    const stop = subscribe(() => {
      const state = getState();
      if (userIdIn(state) !== author) stop();
      const { annotations } = state.annotation.thread;
      if (annotations === looked) return;
      looked = annotations;
      const late = findSent();
      if (!late) return;
      stop();
      succeed(late);
    });
  };
}
