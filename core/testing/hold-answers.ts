import { vi } from 'vitest';

type Asked<Method> = Method extends (...asked: never[]) => Promise<infer Answer> ? Answer : never;

/** From now on the object notes what this method is asked, and answers when the test says so. */
export function holdAnswers<Owner extends object, Name extends keyof Owner>(
  owner: Owner,
  name: Name,
) {
  const open: ((answer: Asked<Owner[Name]> | Error) => void)[] = [];
  const asked: unknown[] = [];
  const ask = (question: unknown) =>
    new Promise((resolve, reject) => {
      asked.push(question);
      open.push((answer) => (answer instanceof Error ? reject(answer) : resolve(answer)));
    });
  vi.spyOn(owner, name as never).mockImplementation(ask as never);
  return {
    asked,
    /**
     * Answers the question that has been open the longest, or a later one, and waits until what follows
     * at once has happened.
     */
    async answer(answer: Asked<Owner[Name]> | Error, place = 0): Promise<void> {
      await vi.waitUntil(() => open[place]);
      open.splice(place, 1)[0]?.(answer);
      await new Promise((resolve) => setTimeout(resolve));
    },
  };
}
