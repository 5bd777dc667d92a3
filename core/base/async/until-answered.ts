import { isRefusal } from '../errors';
import { delay } from './delay';

/** In milliseconds. */
const PAUSE = 2000;

/** Asks again and again. Nothing comes of a refusal, nor once the answer is no longer wanted. */
export async function untilAnswered<Answer>(
  ask: () => Promise<Answer>,
  isWanted: () => boolean,
): Promise<Answer | undefined> {
  while (isWanted()) {
    try {
      const answer = await ask();
      return isWanted() ? answer : undefined;
    } catch (error) {
      if (isRefusal(error)) return undefined;
    }
    await delay(PAUSE);
  }
  return undefined;
}
