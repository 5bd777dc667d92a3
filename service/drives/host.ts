import type { IncomingHttpHeaders } from 'node:http';
import type { DriveTrouble } from '../dev-tools/faults';
import { Reply } from '../http/reply';
import type { DriveFiles } from '../records/drive-files';
import type { DriveApp } from '../records/drives';

export interface DriveCall {
  /** The values of the names in the path. */
  readonly at: Readonly<Record<string, string>>;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly bytes: Buffer;
  /** Those of the user whose token came with the request. */
  readonly files: DriveFiles;
  /** An address at the same host. */
  addressOf(path: string): string;
  /** One that whoever has it may use without a token, for the routes made by `open`. */
  openAddressOf(path: string): string;
}

type Handler = (call: DriveCall) => Reply | Promise<Reply>;

export interface DriveRoute {
  readonly method: string;
  readonly path: RegExp;
  readonly isOpen: boolean;
  readonly handle: Handler;
}

/** The path is matched as it was sent; each name in braces stands for a part without `/` and `:`. */
const describe = (pattern: string) => {
  const [method = '', path = ''] = pattern.split(' ');
  const text = path.replace(/[.()?]/g, '\\$&').replace(/{(\w+)}/g, '(?<$1>[^/:]+)');
  return { method, path: new RegExp(`^${text}$`) };
};

export const route = (pattern: string, handle: Handler): DriveRoute => ({
  ...describe(pattern),
  isOpen: false,
  handle,
});

export const open = (pattern: string, handle: Handler): DriveRoute => ({
  ...describe(pattern),
  isOpen: true,
  handle,
});

export interface DriveHost {
  readonly app: DriveApp;
  readonly routes: readonly DriveRoute[];
  readonly troubles: Readonly<Record<DriveTrouble, Reply>>;
  refuse(status: 400 | 404, message: string): Reply;
}

/** Thrown by a handler to answer with a failure. */
export class DriveRefusal extends Error {
  readonly reply: Reply;

  constructor(reply: Reply) {
    super(`refused with ${reply.status}`);
    this.reply = reply;
  }
}

export const json = (status: number, record: unknown, headers: Record<string, string> = {}) =>
  new Reply(
    status,
    { 'content-type': 'application/json; charset=utf-8', ...headers },
    JSON.stringify(record),
  );

export const empty = (status: number, headers: Record<string, string> = {}) =>
  new Reply(status, headers);

/** Reads a record from outside, of which nothing is known yet. */
export function readRecord(text: string, refuse: () => Reply): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text);
    if (typeof value === 'object' && value !== null) return value as Record<string, unknown>;
  } catch {
    // Refused below.
  }
  throw new DriveRefusal(refuse());
}

/** Whether what the request wants to change is still in the state that it names, if it names one. */
export const isAsExpected = ({ headers, files }: DriveCall, etag: string): boolean =>
  files.ignoresConditions || [undefined, '*', etag].includes(headers['if-match']);

export const textIn = (record: unknown, name: string): string => {
  const value = fieldIn(record, name);
  return typeof value === 'string' ? value : '';
};

export const fieldIn = (record: unknown, name: string): unknown =>
  typeof record === 'object' && record !== null ? Reflect.get(record, name) : undefined;
