/** Milliseconds for which they are waited for and count; what takes longer is asked for anew. */
export const AHEAD_TIME = 5000;

interface Question {
  readonly url: string;
  readonly answer: Promise<unknown>;
}

/** What a user will ask for once they are signed in, asked for while that is still under way. */
export class AnswersAhead {
  private userId?: string;
  private isTheirs = Promise.resolve(false);
  private questions: Question[] = [];

  /** The answers count for this user, and only if the session was theirs with which they were asked for. */
  expect(userId: string, isTheirs: Promise<boolean>): void {
    this.userId = userId;
    this.isTheirs = isTheirs.catch(() => false);
    setTimeout(() => this.forget(), AHEAD_TIME);
  }

  keep(url: string, answer: Promise<unknown>): void {
    // Whoever needs it asks for it anew, and hears then what is wrong.
    this.questions.push({ url, answer: answer.catch(() => undefined) });
  }

  /** Each answer is for one question. It comes empty when it doesn't count. */
  take(url: string, userId: string | undefined): Promise<unknown> | undefined {
    const question = this.questions.find((question) => question.url === url);
    if (!question || userId !== this.userId) return undefined;
    this.questions = this.questions.filter((other) => other !== question);
    return this.isTheirs.then((isTheirs) => (isTheirs ? question.answer : undefined));
  }

  forget(): void {
    this.questions = [];
  }
}
