import { isRefusal } from '../errors';
import { asserts } from '../logging/asserts';
import { Retry } from './retry';

export interface TokenInfo {
  accessToken: string;
  /** A date, as text or in milliseconds; a token without one is never used twice. */
  expiry?: string | number | Date;
}

/** An access token that is fetched when it is first needed, and again after it has expired. */
export class TokenSource<Info extends TokenInfo = TokenInfo> {
  /** What was fetched last. */
  tokenInfo?: Info;
  /** Whose tokens they are, where that is known. */
  account?: string;
  private readonly fetchToken: () => Promise<Info>;

  constructor(fetchToken: () => Promise<Info>) {
    asserts.ensureDefined(fetchToken);
    this.fetchToken = fetchToken;
  }

  get token(): Promise<string> {
    const { accessToken, expiry } = this.tokenInfo ?? {};
    const isValid = expiry && Date.now() < new Date(expiry).getTime();
    return isValid && accessToken ? Promise.resolve(accessToken) : this.refresh();
  }

  /** A forced refresh gets a single try, and a refusal is final: somebody waits to be asked for consent. */
  async refresh(isForced = false): Promise<string> {
    const tries = isForced ? new Retry(1) : new Retry(3, 3000);
    this.tokenInfo = await tries.wait(this.fetchToken, (error) => {
      if (isRefusal(error)) throw error;
    });
    return this.tokenInfo.accessToken;
  }

  clearToken(): void {
    this.tokenInfo = undefined;
  }
}
