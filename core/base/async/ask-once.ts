let open = new Map<string, Promise<unknown>>();

/** Whoever asks what is being asked already waits for the same answer. */
export function askOnce<Answer>(question: string, ask: () => Promise<Answer>): Promise<Answer> {
  const own = open;
  const known = own.get(question) as Promise<Answer> | undefined;
  if (known) return known;
  const answer = ask().finally(() => own.delete(question));
  own.set(question, answer);
  return answer;
}

/** Another user gets answers of their own. */
export function forgetQuestions(): void {
  open = new Map();
}
