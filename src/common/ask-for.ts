import {
  type ActionCallback,
  type ActionFailure,
  type AppDispatch,
  EventBus,
  isTriedAgain,
  type Performing,
  type UserChange,
} from '#core';
import './toast-options';

/** What users read when their change has ended. */
export interface Words {
  /** Left out where a success shows by itself. */
  done?: string | undefined;
  /** Null where somebody else tells of the failure. */
  failed: string | null | ((failure: ActionFailure) => string);
}

/** Tells the user how a change has ended, and then whoever asked for it. */
export const telling =
  <Data = undefined>({ done, failed }: Words, then?: ActionCallback<Data>): ActionCallback<Data> =>
  (result) => {
    const isDone = result.errMsg === 'success';
    const text = isDone ? done : textOf(result, failed);
    // Of two failures neither is to cover the other, nor is the notice of what went well.
    const place = isDone ? {} : { key: `failure: ${text}` };
    if (text) EventBus.default.emit('ui:show_toast', { text, ...place });
    then?.(result);
  };

function textOf(failure: ActionFailure, failed: Words['failed']): string | null {
  // What is tried again until the service answers has not failed yet.
  if (isTriedAgain(failure)) return null;
  return typeof failed === 'function' ? failed(failure) : failed;
}

/** A change whose answer brings such data. */
export type Asked<Data> = UserChange & { callback: ActionCallback<Data> | undefined };

/** The way to everything that users change. */
export function askFor<Data>(
  { dispatch }: Performing,
  asked: Asked<Data>,
  words: Words,
  then?: ActionCallback<Data>,
): void {
  (dispatch as AppDispatch)({ ...asked, callback: telling(words, then) } as UserChange);
}
