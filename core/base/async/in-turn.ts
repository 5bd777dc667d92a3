import { lostSignIn } from '../errors';

/** The last work on each thing that is not done yet, for the user who is signed in. */
let latest = new Map<string, Promise<unknown>>();

/**
 * Changes of one thing go out one after the other, so that the service ends with the last one. The
 * name says what is changed, such as a board's identifier followed by the field.
 */
export function inTurn<Result>(thing: string, work: () => Promise<Result>): Promise<Result> {
  const own = latest;
  const before = own.get(thing);
  const workOfUser = () => (own === latest ? work() : Promise.reject(lostSignIn()));
  const result = before ? before.then(workOfUser, workOfUser) : work();
  const isDone = () => {
    if (own.get(thing) === result) own.delete(thing);
  };
  own.set(thing, result);
  result.then(isDone, isDone);
  return result;
}

/** What waits for a turn goes with its user, and holds up nobody else. */
export function forgetTurns(): void {
  latest = new Map();
}
