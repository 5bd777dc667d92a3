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
  private isBegun = false;

  constructor(time: TimeStorage) {
    this.time = time;
  }

  begin(): void {
    this.isBegun = true;
    this.store(String(Date.now()));
  }

  end(): void {
    this.isBegun = false;
    this.store('');
  }

  async isUnderWay(): Promise<boolean> {
    return this.isBegun || Date.now() - Number(await this.time.read()) < MAIL_LIFE;
  }

  private store(time: string): void {
    // A failure has been logged; the link then has to come before the application ends.
    this.time.write(time).catch(() => {});
  }
}
