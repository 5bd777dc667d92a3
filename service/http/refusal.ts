/** Codes that the client tells apart; every other refusal carries 0. */
export const ErrorCode = {
  NOT_AUTHENTICATED: 1003,
  CSRF_MISMATCH: 1008,
  DRIVE_NOT_CONNECTED: 10001,
  DRIVE_TOKEN_INVALID: 10002,
} as const;
export type ErrorCode = (typeof ErrorCode)[keyof typeof ErrorCode];

/** Thrown by a handler to answer with a failing status and the service's error record. */
export class Refusal extends Error {
  readonly status: number;
  readonly code: ErrorCode | 0;

  constructor(status: number, message: string, code: ErrorCode | 0 = 0) {
    super(message);
    this.status = status;
    this.code = code;
  }
}

export const badRequest = (message: string) => new Refusal(400, message);
export const forbidden = (message: string) => new Refusal(403, message);
export const notFound = (what: string) => new Refusal(404, `${what} does not exist`);
export const notSignedIn = () => new Refusal(403, 'not signed in', ErrorCode.NOT_AUTHENTICATED);
