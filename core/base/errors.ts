/** Codes that the service puts into the `error` field of a refusal. */
export const ApiErrorCode = {
  ErrAppNotConnectedCode: 10001,
  ErrAppTokenInvalidCode: 10002,
  NotAuthenticated: 1003,
  InvalidDeviceKey: 1004,
  ErrCSRFTokenMismatch: 1008,
} as const;
export type ApiErrorCode = (typeof ApiErrorCode)[keyof typeof ApiErrorCode];

export interface ApiErrorDetails {
  /** HTTP status of the reply. */
  status: number;
  /** The service's own code; 0 when the reply named none. */
  code: number;
  message: string;
  /** The whole body of the reply. */
  json: Record<string, unknown>;
}

/** A request that the service, or a cloud drive in its place, refused. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly details: ApiErrorDetails;

  constructor(message = '', details: Partial<ApiErrorDetails> = {}) {
    super(message);
    this.details = { status: 0, code: 0, message: '', json: {}, ...details };
  }

  get isNotAuthenticated(): boolean {
    return this.is(403, ApiErrorCode.NotAuthenticated);
  }

  get isAppNotAuthenticated(): boolean {
    return this.is(401, ApiErrorCode.NotAuthenticated);
  }

  get isCSRFTokenMismatch(): boolean {
    return this.is(400, ApiErrorCode.ErrCSRFTokenMismatch);
  }

  /** What was asked for isn't there, or no longer. */
  get isNotFound(): boolean {
    return this.details.status === 404;
  }

  private is(status: number, code: ApiErrorCode): boolean {
    return this.details.status === status && this.details.code === code;
  }
}

/** What the service says to somebody who is not signed in, for those who ask after their sign-in. */
export const lostSignIn = (): ApiError =>
  new ApiError('The sign-in has ended.', { status: 403, code: ApiErrorCode.NotAuthenticated });

/** No failure of the work: the client has told of it, and a new sign-in is under way. */
export const isLostSignIn = (error: unknown): boolean =>
  error instanceof ApiError && error.isNotAuthenticated;

/** The same request would be refused again; after any other failure it may succeed. */
export const isRefusal = (error: unknown): boolean =>
  error instanceof ApiError && error.details.status >= 400 && error.details.status < 500;

/** Requests that run out of time are aborted; native toolkits say so in a message of their own. */
export const isTimeout = (error: unknown): boolean =>
  error instanceof Error &&
  (error.name === 'AbortError' || error.message.startsWith('Network request timeout'));

/** Requests that never reached the service fail so. */
export const isUnreached = (error: unknown): boolean =>
  isTimeout(error) || error instanceof TypeError;

/** The service was not there, or not well: it has said nothing about what it was asked. */
export const isUnanswered = (error: unknown): boolean =>
  isUnreached(error) || (error instanceof ApiError && !isRefusal(error));

/** The error of a reply whose status is a failure; `body` is the reply's text, if it could be read. */
export function makeApiError(
  request: { method: string; url: string },
  status: number,
  body?: string,
): ApiError {
  const message = `[${request.method}] ${withoutQuery(request.url)} failed with status: ${status}`;
  return new ApiError(message, { status, ...readRefusal(body) });
}

/** Queries carry tokens and signatures, which have no place in logs and messages. */
export function withoutQuery(url: string): string {
  return url.replace(/[?#].*$/s, '');
}

function readRefusal(body = ''): Partial<ApiErrorDetails> {
  let json: unknown;
  try {
    json = JSON.parse(body);
  } catch {
    return {};
  }
  if (typeof json !== 'object' || json === null) return {};
  const { error, message } = json as Record<string, unknown>;
  return {
    code: typeof error === 'number' ? error : 0,
    message: typeof message === 'string' ? message : '',
    json: json as Record<string, unknown>,
  };
}

/** The failure of a queued task; one that was only cancelled needs no message to the user. */
export class TaskError extends Error {
  override readonly name = 'TaskError';
  isCanceled = false;
}
