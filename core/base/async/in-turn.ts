import { lostSignIn } from '../errors';
import { delay } from './delay';

/** The last work on each thing that is not done yet, for the user who is signed in. */
let latest = new Map<string, Promise<unknown>>();
/** For the same things, when the live session has told of it all. */
let untold = new Map<string, Promise<void>>();

/** Milliseconds after the answer in which the live session tells of a change, too. */
const UNTIL_TOLD = 1000;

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
  awaitNews(thing, result);
  return result;
}

function awaitNews(thing: string, change: Promise<unknown>): void {
  const own = untold;
  const pause = () => delay(UNTIL_TOLD);
  const isTold = change.then(pause, pause).then(() => {
    if (own.get(thing) === isTold) own.delete(thing);
  });
  own.set(thing, isTold);
}

/**
 * While the user changes a thing, the live session still tells of older changes. This ends when it has
 * told of the last one, and is nothing if it has.
 */
export const untilTold = (thing: string): Promise<void> | undefined => untold.get(thing);

/** What waits for a turn goes with its user, and holds up nobody else. */
export function forgetTurns(): void {
  latest = new Map();
  untold = new Map();
}
