import { ApiError, isRefusal } from '#core';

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
