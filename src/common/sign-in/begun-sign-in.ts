/** Milliseconds for which the link in a mail is valid. */
const MAIL_LIFE = 15 * 60_000;

/** Keeps the time at which somebody began to sign in, as decimal text. */
interface TimeStorage {
  read(): Promise<string>;
  write(time: string): Promise<unknown>;
}

/**
 * Anybody can send a link with a token of theirs: only a sign-in that was begun on this device has one to
 * come. The system may close the application meanwhile.
 */
export class BegunSignIn {
  private readonly time: TimeStorage;
  /** In case that it can't be stored. */
  private begunAt = 0;

  constructor(time: TimeStorage) {
    this.time = time;
  }

  begin(): void {
    this.begunAt = Date.now();
    this.store(String(this.begunAt));
  }

  end(): void {
    this.begunAt = 0;
    this.store('');
  }

  async isUnderWay(): Promise<boolean> {
    const times = [this.begunAt, Number(await this.time.read())];
    return times.some((time) => Date.now() - time < MAIL_LIFE);
  }

  private store(time: string): void {
    // A failure has been logged; the link then has to come before the application ends.
    this.time.write(time).catch(() => {});
  }
}
