import { cancelled, type SagaGenerator } from 'typed-redux-saga';
import { isRefusal, lostSignIn } from '../base/errors';
import { Log } from '../base/logging/log';
import type {
  Action,
  ActionCallbackResult,
  ActionFailure,
  ActionOf,
  AppAction,
} from '../store/actions';
import type { AppState } from '../store/state';
import { askAgain } from './steps/insist';
import { logFailure } from './steps/log-failure';
import { readState } from './steps/state';
import type { Worker } from './watcher';

type Callback = (result: ActionCallbackResult<unknown>) => void;

/** What the caller of a workflow receives on success. */
type DataOf<Taken> = Taken extends { callback?: (result: infer Result) => void }
  ? Result extends { errMsg: 'success'; data?: infer Data }
    ? Data
    : never
  : undefined;

/** Steps without data for the caller need no return. */
// biome-ignore lint/suspicious/noConfusingVoidType: it is the return type of a generator
type Returned<Data> = [Data] extends [undefined] ? void : Data;

/** Steps that return this end without an answer to the caller. */
export const noAnswer = Symbol('no answer');

export interface Plan<Taken extends Action, Data = DataOf<Taken>> {
  /**
   * What is done, in order. The caller is told "success" with the data returned, or earlier by
   * `answer`; an error thrown is told as "failed". The user may be elsewhere by now than when `asked`.
   */
  steps(
    action: Taken,
    answer: (data: Data) => void,
    asked: AppState,
  ): SagaGenerator<Returned<Data> | typeof noAnswer>;
  /** Opens the log line of a failure, or is all of it; without it nothing is logged. */
  log?: string | ((error: unknown, action: Taken) => string);
  /** Where the caller finds the error. */
  errorAs?: 'data' | 'errData';
  /**
   * For what nobody would ask for a second time: once the failure is told, the steps are repeated when
   * the service may answer. Where there are several such things, this names the one that it is about.
   */
  repeatsUntilAnswered?: boolean | ((action: Taken) => string);
}

const unsettled = new WeakSet<ActionFailure>();

/** Whether the work is still to be done, as soon as the service answers. */
export const isTriedAgain = (failure: ActionFailure): boolean => unsettled.has(failure);

const errors = new WeakMap<ActionFailure, unknown>();

/** What ended the work, also where the plan keeps it from the caller. */
export const errorOf = (failure: ActionFailure): unknown => errors.get(failure) ?? failure.data;

/** The worker for an action whose caller may wait for an answer; it gets one at most. */
export const workflow = <Type extends AppAction['type']>({
  steps,
  log,
  errorAs,
  repeatsUntilAnswered,
}: Plan<ActionOf<Type>>): Worker<ActionOf<Type>> => {
  /** Says whether that was the end of it. */
  const fail = (action: ActionOf<Type>, error: unknown, answer: Callback) => {
    if (typeof log === 'function') logFailure(error, log(error, action));
    else if (log) logFailure(error, log, error);
    const failure: ActionFailure = { errMsg: 'failed', ...(errorAs && { [errorAs]: error }) };
    errors.set(failure, error);
    const isOver = !repeatsUntilAnswered || isRefusal(error);
    if (!isOver) unsettled.add(failure);
    answer(failure);
    return isOver;
  };
  /** Of what is under way about each thing. */
  const newest = new Map<string, ActionOf<Type>>();
  const worker: Worker<ActionOf<Type>> = function* (action, asked) {
    const answer = answerOnce(callbackOf(action));
    const thing =
      typeof repeatsUntilAnswered === 'function' ? repeatsUntilAnswered(action) : undefined;
    if (thing !== undefined) newest.set(thing, action);
    const isNewest = () => thing === undefined || newest.get(thing) === action;
    try {
      const succeed = (data: DataOf<ActionOf<Type>>) => answer({ errMsg: 'success', data });
      const data = yield* steps(action, succeed, asked ?? (yield* readState()));
      if (data !== noAnswer) answer({ errMsg: 'success', data });
    } catch (error) {
      if (error instanceof WorkflowFailure) {
        if (error.message) Log.error(error.message);
        answer({ errMsg: 'failed', ...error.reason });
      } else {
        if (fail(action, error, answer)) return;
        const repeat = function* () {
          try {
            yield* steps(action, () => {}, yield* readState());
          } catch (newError) {
            // By now there may be nothing left to do it to, as the service or the state says.
            if (isRefusal(newError)) Log.info('It is refused by now: ', newError);
            else if (!(newError instanceof WorkflowFailure)) throw newError;
          }
        };
        yield* askAgain(error, repeat, isNewest, thing === undefined ? action : undefined);
      }
    } finally {
      if (thing !== undefined && isNewest()) newest.delete(thing);
      if (yield* cancelled()) fail(action, lostSignIn(), answer);
    }
  };
  worker.cancel = (action) => fail(action, lostSignIn(), answerOnce(callbackOf(action)));
  return worker;
};

const callbackOf = (action: Action) => (action as { callback?: Callback }).callback;

/** Ends a workflow with a reason of its own; a message goes to the log. */
export class WorkflowFailure extends Error {
  override readonly name = 'WorkflowFailure';
  readonly reason: Omit<ActionFailure, 'errMsg'>;

  constructor(reason: Omit<ActionFailure, 'errMsg'>, message = '') {
    super(message);
    this.reason = reason;
  }
}

function answerOnce(callback?: Callback): Callback {
  let isAnswered = false;
  return (result) => {
    if (isAnswered) return;
    isAnswered = true;
    try {
      callback?.(result);
    } catch (error) {
      Log.error("A workflow's caller failed on the answer: ", error);
    }
  };
}
