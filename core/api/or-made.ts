import { isUnanswered } from '../base/errors';
import { fromHere } from './current-api';

/**
 * Asks for something new. If no answer comes the service may have made it all the same, and `find` looks for it.
 * Whoever hears of a failure would make another one.
 */
export async function orMade<Made>(
  make: () => Promise<Made>,
  find: () => Promise<Made | undefined>,
): Promise<Made> {
  const findHere = fromHere(find);
  try {
    return await make();
  } catch (error) {
    const made = isUnanswered(error) ? await findHere().catch(() => undefined) : undefined;
    if (made) return made;
    throw error;
  }
}
