import { isRefusal } from '../errors';
import { anotherTry } from './another-try';

/** Asks again when it may help. Nothing comes of a refusal, nor once the answer is no longer wanted. */
export async function untilAnswered<Answer>(
  ask: () => Promise<Answer>,
  isWanted: () => boolean,
): Promise<Answer | undefined> {
  for (let failures = 1; isWanted(); failures += 1) {
    try {
      const answer = await ask();
      return isWanted() ? answer : undefined;
    } catch (error) {
      if (isRefusal(error)) return undefined;
    }
    await anotherTry(failures);
  }
  return undefined;
}
