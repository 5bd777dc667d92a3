import type { ProviderType } from './providers';

export interface RequestFailure {
  message?: string;
  request?: unknown;
  response?: { status: number; headers?: Readonly<Record<string, string>>; data?: unknown };
}

/** A request that a drive refused, or that never reached it; then there is no response. */
export class DriveRequestError extends Error {
  override readonly name = 'DriveRequestError';
  readonly provider: ProviderType;
  readonly request: RequestFailure['request'];
  readonly response: RequestFailure['response'];

  constructor(provider: ProviderType, { message, request, response }: RequestFailure) {
    super(`${provider}: ${message ?? `request failed with status ${response?.status}`}`);
    this.provider = provider;
    this.request = request;
    this.response = response;
  }
}
