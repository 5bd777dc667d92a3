import { DEFAULT_REQUEST_TIMEOUT } from '../../api/request/request-frame';
import { withoutQuery } from '../../base/errors';
import { makeQuery } from '../../base/server/query';
import { DriveRequestError } from '../../model/drives/drive-request-error';
import type { ProviderType } from '../../model/drives/providers';
import { readJson } from './read-json';

/** Milliseconds, for requests that name no other limit. */
export const DRIVE_TIMEOUT = DEFAULT_REQUEST_TIMEOUT;

export interface DriveRequest {
  method?: string;
  /** Below the client's base, or a whole address. */
  url: string;
  headers?: Record<string, string>;
  params?: Record<string, string | number | boolean | undefined>;
  /** A text, or a record that travels as JSON. */
  body?: string | object;
  /** Milliseconds; 0 for none. */
  timeout?: number;
  /** The answer's body, which is JSON otherwise. */
  responseType?: 'blob';
  /** The statuses that count as success, in place of the client's own. */
  statuses?: readonly number[];
}

export interface DriveAnswer<Data> {
  status: number;
  /** Their names are in lower case. */
  headers: Record<string, string>;
  data: Data;
}

export interface HttpClientOptions {
  provider: ProviderType;
  baseUrl?: string;
  /** Milliseconds. */
  timeout: number;
  statuses: readonly number[];
}

/** One request at a time to a drive's own API: it knows neither tokens nor second tries. */
export class HttpClient {
  private readonly options: HttpClientOptions;

  constructor(options: HttpClientOptions) {
    this.options = options;
  }

  async send<Data>(request: DriveRequest): Promise<DriveAnswer<Data>> {
    const { provider, baseUrl = '', statuses } = this.options;
    const { method = 'GET', params = {}, timeout = this.options.timeout, responseType } = request;
    const url = /^https?:/.test(request.url) ? request.url : baseUrl + request.url;
    const told = { method, url: withoutQuery(url) };

    const abort = new AbortController();
    const timer = timeout > 0 && setTimeout(() => abort.abort(), timeout);
    try {
      const reply = await fetch(url + queryOf(params, url.includes('?')), {
        method,
        headers: headersOf(request),
        body: typeof request.body === 'object' ? JSON.stringify(request.body) : request.body,
        signal: abort.signal,
      });
      const { status } = reply;
      const headers = Object.fromEntries(reply.headers);
      if (!(request.statuses ?? statuses).includes(status)) {
        const data = readJson(await reply.text().catch(() => ''));
        throw new DriveRequestError(provider, {
          request: told,
          response: { status, headers, data },
        });
      }
      const data = responseType === 'blob' ? await reply.blob() : await readData(reply);
      return { status, headers, data: data as Data };
    } catch (error) {
      if (error instanceof DriveRequestError) throw error;
      const message = abort.signal.aborted ? 'timeout' : String(error);
      throw new DriveRequestError(provider, { message, request: told });
    } finally {
      if (timer) clearTimeout(timer);
    }
  }
}

/** What is undefined stays out. */
function queryOf(params: NonNullable<DriveRequest['params']>, isContinuation: boolean): string {
  const given = Object.entries(params).filter(([, value]) => value !== undefined);
  return makeQuery(new Map(given.map(([name, value]) => [name, String(value)])), isContinuation);
}

const headersOf = ({ headers, body }: DriveRequest) => ({
  ...(typeof body === 'object' && { 'Content-Type': 'application/json' }),
  ...headers,
});

/** A success without a body is one; a page in place of the record that was asked for is none. */
async function readData(reply: Response): Promise<unknown> {
  const text = await reply.text();
  if (text === '') return undefined;
  const data = readJson(text);
  if (typeof data === 'string') throw new Error('The answer is no JSON.');
  return data;
}
