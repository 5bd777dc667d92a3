/** Milliseconds for which the link in a mail is valid. */
const MAIL_LIFE = 15 * 60_000;

/** Keeps the time at which somebody began to sign in, as decimal text, and after it what `awaitMails` was told. */
interface TimeStorage {
  read(): Promise<string>;
  write(time: string): Promise<unknown>;
}

const isRecent = (time: number) => Date.now() - time < MAIL_LIFE;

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

  /** Mails that were sent before count on only if their codes are given. */
  begin(checkCodes: readonly string[] = []): void {
    this.begunAt = Date.now();
    this.awaitMails(checkCodes);
  }

  end(): void {
    this.begunAt = 0;
    this.store('');
  }

  async isUnderWay(): Promise<boolean> {
    const times = [this.begunAt, Number((await this.time.read()).split(' ')[0])];
    return times.some(isRecent);
  }

  /** Keeps by which codes to ask for mails that are read outside of the application, or forgets them. */
  awaitMails(checkCodes: readonly string[]): void {
    if (this.begunAt) this.store([this.begunAt, ...checkCodes].join(' '));
  }

  /** Those of an earlier run whose user may still answer a mail. */
  async getAwaitedMails(): Promise<readonly string[]> {
    const [time, ...checkCodes] = (await this.time.read()).split(' ');
    return isRecent(Number(time)) ? checkCodes : [];
  }

  private store(time: string): void {
    // A failure has been logged; the link then has to come before the application ends.
    this.time.write(time).catch(() => {});
  }
}
