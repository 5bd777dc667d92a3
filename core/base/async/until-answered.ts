import { isRefusal } from '../errors';
import { anotherTry } from './another-try';

/**
 * Asks again when it may help. Nothing comes of a refusal, nor once the answer is no longer wanted. What has
 * failed so many times already waits first.
 */
export async function untilAnswered<Answer>(
  ask: () => Promise<Answer>,
  isWanted: () => boolean,
  failedBefore = 0,
): Promise<Answer | undefined> {
  for (let failures = failedBefore; ; failures += 1) {
    if (failures > 0) await anotherTry(failures);
    if (!isWanted()) return undefined;
    try {
      const answer = await ask();
      return isWanted() ? answer : undefined;
    } catch (error) {
      if (isRefusal(error)) return undefined;
    }
  }
}
