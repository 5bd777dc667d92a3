const open = new Map<string, Promise<unknown>>();

/** Whoever asks what is being asked already waits for the same answer. */
export function askOnce<Answer>(question: string, ask: () => Promise<Answer>): Promise<Answer> {
  const known = open.get(question) as Promise<Answer> | undefined;
  if (known) return known;
  const answer = ask().finally(() => open.delete(question));
  open.set(question, answer);
  return answer;
}
