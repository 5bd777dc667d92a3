import { delay } from '../../base/async/delay';
import { Retry } from '../../base/async/retry';
import type { TokenSource } from '../../base/async/token-source';
import { deepMerge } from '../../base/deep-merge';
import { ApiError, ApiErrorCode, withoutQuery } from '../../base/errors';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { NativeRequest } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { Log } from '../../base/logging/log';
import { UN_AUTHENTICATE_CODE } from '../../model/drives/constants';
import type { ProviderType } from '../../model/drives/providers';
import {
  type DriveAnswer,
  type DriveRequest,
  HttpClient,
  type HttpClientOptions,
} from './http-client';
import { needsConsent } from './needs-consent';
import { RequestTimeout } from './request-timeout';
import { responseOf } from './response-of';
import { sendFile, type TransferOptions } from './send-file';
import type { Saving } from './upload-session';

/** The file is no longer as the request expects it. */
const PRECONDITION_FAILED = 412;
const TRIES = 3;
const PAUSE = 3000;
/** A drive that asks for more patience is asked again all the same. */
const LONGEST_PAUSE = 60_000;

/** How often the tokens from before have become worth nothing, as far as anybody knows. */
let renewals = 0;

export const renewalsSoFar = () => renewals;

/** Every drive asks for a new token before its next request. */
export function renewTokens(): void {
  renewals += 1;
}
EventBus.default.addListener(EventNames.FF_ON_APP_AUTHED, renewTokens);

interface RetriedTransfer extends TransferOptions, Pick<Saving, 'onUnanswered'> {
  isConditional?: boolean;
}

interface RequesterOptions extends HttpClientOptions {
  /** How the drive says that a name is taken, or that somebody else has changed a file. */
  conflict?: RegExp;
}

/** Sends requests to a cloud drive, with the user's token and up to three times. */
export class TokenAuthedRequester {
  readonly provider: ProviderType;
  readonly tokenSrc: TokenSource;
  readonly to = RequestTimeout.minSpeed();
  protected readonly http: HttpClient;
  private readonly conflict: RegExp | undefined;
  private knownRenewals = renewals;

  constructor(tokenSrc: TokenSource, { conflict, ...options }: RequesterOptions) {
    this.provider = options.provider;
    this.tokenSrc = tokenSrc;
    this.http = new HttpClient(options);
    this.conflict = conflict;
  }

  get token(): Promise<string> {
    if (this.knownRenewals !== renewals) this.clearToken();
    return this.tokenSrc.token;
  }

  clearToken(): void {
    this.knownRenewals = renewals;
    this.tokenSrc.clearToken();
  }

  isConflict(error: unknown): boolean {
    const response = responseOf(error);
    return (
      response?.status === PRECONDITION_FAILED ||
      this.conflict?.test(JSON.stringify(response?.data) ?? '') === true
    );
  }

  handle<Data>(
    request: DriveRequest,
    { onUnanswered }: Pick<Saving, 'onUnanswered'> = {},
  ): Promise<DriveAnswer<Data>> {
    const tries = new Retry(TRIES, PAUSE);
    const send = async () => {
      const headers = await this.authorise(request.headers);
      return this.http.send<Data>({ ...request, headers });
    };
    return tries.wait(
      () => this.reportRefusedToken(request.url, send()),
      async (error) => {
        Log.info('onRetryError:', error instanceof Error ? error.message : error);
        const isRefused = responseOf(error)?.status === 409 || this.isConflict(error);
        if (needsConsent(error) || isRefused) throw error;
        if (!responseOf(error)) await onUnanswered?.();
        await waitAsAsked(error, tries);
      },
    );
  }

  /** For requests whose bodies are files. */
  handleFileTransfer(
    request: NativeRequest,
    { isConditional, onUnanswered, ...options }: RetriedTransfer = {},
  ): Promise<FileResponse> {
    const tries = new Retry(TRIES, PAUSE);
    const send = async () => {
      const headers = await this.authorise(request.headers);
      return sendFile(this.provider, { ...request, headers }, options);
    };
    return tries.wait(
      () => this.reportRefusedToken(request.url, send()),
      async (error) => {
        Log.debug('Retry: ', error);
        if (needsConsent(error) || (isConditional && this.isConflict(error))) throw error;
        if (!responseOf(error)) await onUnanswered?.();
        await waitAsAsked(error, tries);
      },
    );
  }

  private async authorise(headers: Record<string, string> = {}): Promise<Record<string, string>> {
    return deepMerge({ Authorization: `Bearer ${await this.token}` }, headers);
  }

  private async reportRefusedToken<Result>(url: string, sending: Promise<Result>): Promise<Result> {
    try {
      return await sending;
    } catch (error) {
      const status = responseOf(error)?.status;
      if (status !== UN_AUTHENTICATE_CODE) throw error;
      const refusal = new ApiError(`${withoutQuery(url)} failed with status: ${status}`, {
        status,
        code: ApiErrorCode.NotAuthenticated,
      });
      EventBus.default.emit(EventNames.NET_DRIVE_UN_AUTHENTICATE, this.provider, refusal);
      throw refusal;
    }
  }
}

/** A busy drive says for how many seconds it wants to be left alone. */
async function waitAsAsked(error: unknown, tries: Retry): Promise<void> {
  const seconds = Number(responseOf(error)?.headers?.['retry-after'] ?? 0);
  const isLast = tries.tried === TRIES - 1;
  if (!isLast && seconds * 1000 > PAUSE) {
    await delay(Math.min(seconds * 1000, LONGEST_PAUSE) - PAUSE);
  }
}
