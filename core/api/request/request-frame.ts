import { appManager } from '../../base/app-manager';
import { serviceSigns } from '../../base/async/another-try';
import { ApiError, lostSignIn, makeApiError } from '../../base/errors';
import { asserts } from '../../base/logging/asserts';
import { Log } from '../../base/logging/log';
import type { ServerConfig } from '../../base/server/server-config';
import { Languages } from '../../model/interface-options';
import { AnswersAhead } from './answers-ahead';
import { type FormFields, makeForm } from './body';
import { finish } from './finish';
import { buildUrl, type Fields } from './url';

/** What the client knows of the session; roots, sign-in and replies of the service write it. */
export interface ApiState {
  sessionId?: string;
  userId?: string;
  csrfToken?: string;
  personalTeamId?: string;
  userAgent?: string;
  language?: Languages;
  onNotAuthenticated?: (() => void) | null;
  isMSTeams?: boolean;
  isSafari?: boolean;
}

export interface ApiOptions {
  /** Milliseconds; beats every time-out that an operation asks for. */
  requestTimeout?: number;
  recaptchaToken?: string;
}

/** Counts the sign-ins that have ended, for a client and for those made of it with other options. */
export interface EndedSignIns {
  count: number;
  /** Those who still wait for something that was asked during the present one. */
  readonly waiting: Set<() => void>;
}

const PING = '/ping';
/** Whoever pings wants to know whether the service is there now. */
const PING_TIMEOUT = 10_000;

export const DEFAULT_REQUEST_TIMEOUT = 60_000;

/** Sign-in and joining: somebody waits for them with a device in the hand. */
export const quickTimeout = () => (appManager.isMobile() ? 10_000 : 30_000);

interface RequestTarget {
  path: string;
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  query?: Fields;
  /** Milliseconds. */
  timeout?: number;
  /** Arguments without which the request makes no sense; one that is missing is only reported. */
  needs?: readonly unknown[];
  /**
   * Whether two such requests come to the same as one. That is so with "PUT" and "DELETE", which say how something
   * is to be, and not with "POST", unless this says otherwise.
   */
  isSafeTwice?: boolean;
}

export type ApiRequest = RequestTarget &
  ({ json: true; body?: object } | { json?: false; body?: FormFields });

/** A reply of which only the status counts. */
export type Reply = Pick<Response, 'status'>;

const isSafeTwice = ({ method = 'GET', isSafeTwice }: ApiRequest): boolean =>
  isSafeTwice ?? (method === 'PUT' || method === 'DELETE');

/** The service may have done what it was asked for: no answer came, or what stands before it got none. */
const isAnswerLost = (error: unknown): boolean =>
  !(error instanceof ApiError) || error.details.status > 500;

/** Sends requests to the service: the one place that knows headers, bodies, time-outs and errors. */
export class RequestFrame {
  readonly _config: ServerConfig;
  readonly _state: ApiState;
  readonly _options: ApiOptions;
  protected endedSignIns: EndedSignIns = { count: 0, waiting: new Set() };
  protected answersAhead = new AnswersAhead();

  constructor(config: ServerConfig, state: ApiState, options: ApiOptions) {
    this._config = config;
    this._state = state;
    this._options = options;
  }

  get sessionId(): string {
    return this._state.sessionId ?? '';
  }

  set sessionId(sessionId: string) {
    this._state.sessionId = sessionId;
  }

  readonly setState = (changes: ApiState): void => {
    Object.assign(this._state, changes);
  };

  /**
   * What was asked until now goes on, but whoever asked hears at once that the sign-in is lost: the next
   * user is not to see the answer or a failure, nor to send what would follow from it.
   */
  readonly endSignIn = (): void => {
    this.endedSignIns.count += 1;
    for (const giveUp of this.endedSignIns.waiting) giveUp();
    this.answersAhead.forget();
    this.setState({ personalTeamId: undefined });
  };

  /** Tells whether the service can be reached, and teaches the client its first CSRF token. */
  readonly ping = async (): Promise<{ status?: string; csrf_token?: string }> => {
    const answer = await this.json<{ status?: string; csrf_token?: string }>({
      path: PING,
      timeout: PING_TIMEOUT,
    });
    this._state.csrfToken ||= answer.csrf_token;
    return answer;
  };

  async request(request: ApiRequest): Promise<Reply> {
    return finish(await this._fetch(request));
  }

  /** What isn't there any more has been deleted: by somebody else, or by a request whose answer got lost. */
  async delete(request: ApiRequest): Promise<Reply> {
    try {
      return await this.request({ ...request, method: 'DELETE' });
    } catch (error) {
      if (error instanceof ApiError && error.isNotFound) return { status: 200 };
      throw error;
    }
  }

  /** The service may refuse a whole list because one thing isn't there any more: then each goes by itself. */
  async deleteEach(
    ids: readonly string[],
    requestFor: (ids: readonly string[]) => ApiRequest,
  ): Promise<Reply> {
    if (ids.length < 2) return this.delete(requestFor(ids));
    try {
      return await this.request({ ...requestFor(ids), method: 'DELETE' });
    } catch (error) {
      if (!(error instanceof ApiError && error.isNotFound)) throw error;
      await Promise.all(ids.map((id) => this.delete(requestFor([id]))));
      return { status: 200 };
    }
  }

  async json<Data>(request: ApiRequest): Promise<Data> {
    return this.duringSignIn(async () => {
      const ahead = this.answersAhead.take(this.addressOf(request), this._state.userId);
      const known = ahead && (await ahead);
      if (known) return known as Data;
      const reply = await this.send(request);
      return reply.json();
    });
  }

  /** Fails when the sign-in has ended meanwhile, so that what comes of the work reaches no other user. */
  async duringSignIn<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
    const { count, waiting } = this.endedSignIns;
    const asking = ask();
    await new Promise<void>((resolve) => {
      waiting.add(resolve);
      const settle = () => {
        waiting.delete(resolve);
        resolve();
      };
      asking.then(settle, settle);
    });
    if (this.endedSignIns.count !== count) throw lostSignIn();
    return asking;
  }

  _fetch(request: ApiRequest): Promise<Response> {
    return this.duringSignIn(() => this.send(request));
  }

  private async send(request: ApiRequest): Promise<Response> {
    const { method = 'GET', path, needs = [] } = request;
    needs.forEach(reportMissing);

    const { userId, onNotAuthenticated } = this._state;
    const url = this.addressOf(request);
    // What was answered before may not hold after a change.
    if (userId && method !== 'GET') this.answersAhead.forget();
    const headers = this.headersOf(request);
    const body = this.bodyOf(request);

    const { count } = this.endedSignIns;
    const send = async (signal: AbortSignal): Promise<Response> => {
      // The second try could come after the user.
      if (this.endedSignIns.count !== count) throw lostSignIn();
      const reply = await fetch(url, {
        method,
        headers,
        body,
        credentials: 'include',
        mode: 'cors',
        signal,
      }).catch((error) => {
        serviceSigns.noteFailure();
        throw error;
      });
      if (reply.status >= 500) serviceSigns.noteFailure();
      // A ping doesn't tell whether the session still holds: what is asked too early would end it.
      if (reply.ok && path !== PING) serviceSigns.noteAnswer();
      if (reply.ok) return reply;
      const text = await reply.text().catch(() => undefined);
      const error = makeApiError({ method, url }, reply.status, text);
      if (error.isNotAuthenticated) {
        Log.info('Request failed on auth error:', error);
        onNotAuthenticated?.();
      }
      throw error;
    };

    const timeout = this._options.requestTimeout || request.timeout || DEFAULT_REQUEST_TIMEOUT;
    return this._fetchWithTimeout(timeout, async (signal) => {
      try {
        return await send(signal);
      } catch (error) {
        // Nobody is to hear of a failure, and do it once more, where only the answer got lost. Once the time is
        // over, others may have changed the same thing.
        if (isAnswerLost(error) && isSafeTwice(request) && !signal.aborted) return send(signal);
        if (!(error instanceof ApiError && error.isCSRFTokenMismatch)) throw error;
        // The new token comes with a ping, so that one that is refused itself has no remedy.
        if (path === PING) throw error;
        return this._handleCSRFTokenError(() => send(signal), headers, signal).catch(() => {
          throw error;
        });
      }
    });
  }

  /** One limit for everything that a request takes, a second try included. */
  async _fetchWithTimeout(
    milliseconds: number,
    send: (signal: AbortSignal) => Promise<Response>,
  ): Promise<Response> {
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), milliseconds);
    try {
      return await send(abort.signal);
    } finally {
      clearTimeout(timer);
    }
  }

  /** Fetches a new token and sends the same request again with it. */
  async _handleCSRFTokenError(
    send: () => Promise<Response>,
    headers: Record<string, string>,
    signal: AbortSignal,
  ): Promise<Response> {
    const aborted = new Promise<never>((_, reject) => signal.addEventListener('abort', reject));
    const { csrf_token: token } = await Promise.race([this.ping(), aborted]);
    this._state.csrfToken = token;
    if (token) headers['X-Csrf-Token'] = token;
    else delete headers['X-Csrf-Token'];
    return send();
  }

  protected addressOf({ path, query }: ApiRequest): string {
    const { personalTeamId } = this._state;
    const withTeam = query && { ...query, team_id: query.team_id || personalTeamId };
    return buildUrl(this._config.restBaseUrl, path, withTeam);
  }

  private headersOf({ method = 'GET', json }: ApiRequest): Record<string, string> {
    const { userAgent, language = Languages.US, csrfToken, isMSTeams, isSafari } = this._state;
    const { recaptchaToken } = this._options;
    return {
      Accept: 'text/plain, application/json',
      ...(userAgent && { 'User-Agent': userAgent }),
      'Content-Language': language,
      'Cache-Control': 'no-cache',
      ...(json && { 'Content-Type': 'application/json' }),
      ...(csrfToken && method !== 'GET' && { 'X-Csrf-Token': csrfToken }),
      // Embedded there, the browser keeps the session's cookie back.
      ...(isMSTeams && isSafari && this.sessionId && { 'X-Session-Key': this.sessionId }),
      ...(recaptchaToken && { 'X-Recaptcha-Token': recaptchaToken }),
    };
  }

  private bodyOf(request: ApiRequest): string | FormData | undefined {
    if (!request.body) return undefined;
    return request.json
      ? JSON.stringify(request.body)
      : makeForm(request.body, this._state.personalTeamId);
  }
}

function reportMissing(value: unknown): void {
  if (typeof value === 'string' || Array.isArray(value)) asserts.ensureNotEmpty(value);
  else asserts.ensureDefined(value);
}
