import { isLostSignIn } from '../errors';

/** The last work on each thing that is not done yet. */
const latest = new Map<string, Promise<unknown>>();

/**
 * Changes of one thing go out one after the other, so that the service ends with the last one. The
 * name says what is changed, such as a board's identifier followed by the field. Those of a user who
 * has left don't go out any more.
 */
export function inTurn<Result>(thing: string, work: () => Promise<Result>): Promise<Result> {
  const before = latest.get(thing);
  const afterFailure = (error: unknown) => (isLostSignIn(error) ? Promise.reject(error) : work());
  const result = before ? before.then(work, afterFailure) : work();
  const isDone = () => {
    if (latest.get(thing) === result) latest.delete(thing);
  };
  latest.set(thing, result);
  result.then(isDone, isDone);
  return result;
}
