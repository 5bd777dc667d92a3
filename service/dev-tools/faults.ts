import type { ServerResponse } from 'node:http';
import type { Reply } from '../http/reply';

/** What can go wrong with any request to a cloud drive; the service itself knows none of it. */
export const DriveTrouble = {
  /** The drive no longer takes the token. */
  EXPIRED: 'expired',
  BUSY: 'busy',
  FULL: 'full',
  UNREADY: 'unready',
} as const;
export type DriveTrouble = (typeof DriveTrouble)[keyof typeof DriveTrouble];

export const FaultKind = {
  /** Answers with status 500. */
  ERROR: 'error',
  /** Fails as the service itself never should, which it reports. */
  BREAK: 'break',
  /** Ends the connection without an answer. */
  CUT: 'cut',
  /** Answers with status 200 and a body that is no JSON. */
  TEXT: 'text',
  /** Never answers. */
  SILENT: 'silent',
  /** Does what was asked for, but its answer gets lost. */
  LOST: 'lost',
  ...DriveTrouble,
} as const;
export type FaultKind = (typeof FaultKind)[keyof typeof FaultKind];

export interface Fault {
  readonly id: number;
  readonly kind: FaultKind;
  /** A path of the service, where "*" stands for anything: "/v1/boards*". */
  readonly path: string;
  /** Empty for every method. */
  readonly method: string;
  /** How many requests it still strikes; absent for all of them. */
  left: number | undefined;
  /** How many requests pass before it begins. */
  spared?: number;
}

const JSON_TYPE = { 'content-type': 'application/json' };

/** Switches with which a test makes requests fail. */
export class Faults {
  #faults: Fault[] = [];
  #lastId = 0;

  get all(): readonly Fault[] {
    return this.#faults;
  }

  add(fault: Omit<Fault, 'id'>): Fault {
    const added = { ...fault, id: ++this.#lastId };
    this.#faults.push(added);
    return added;
  }

  remove(id: number): void {
    this.#faults = this.#faults.filter((fault) => fault.id !== id);
  }

  clear(): void {
    this.#faults = [];
  }

  /**
   * Says whether the request was struck, and so has had all the answer that it gets. A drive tells of
   * its troubles in its own words.
   */
  strike(
    method: string,
    path: string,
    response: ServerResponse,
    troubles?: Readonly<Record<DriveTrouble, Reply>>,
  ): boolean {
    // The switches themselves must always work.
    if (path === '/' || path.startsWith('/dev-tools/')) return false;
    const fault = this.#faults.find(
      (each) => (each.method === '' || each.method === method) && matches(each.path, path),
    );
    if (!fault) return false;
    if (fault.spared) {
      fault.spared -= 1;
      return false;
    }
    if (fault.left !== undefined) {
      fault.left -= 1;
      if (fault.left <= 0) this.remove(fault.id);
    }
    switch (fault.kind) {
      case FaultKind.BREAK:
        throw new Error('The service broke on purpose.');
      case FaultKind.CUT:
        response.destroy();
        return true;
      case FaultKind.TEXT:
        response.writeHead(200, { 'content-type': 'text/html' }).end('<p>This is no JSON.</p>');
        return true;
      case FaultKind.SILENT:
        return true;
      case FaultKind.LOST:
        response.end = () => response.destroy();
        return false;
      default: {
        const trouble = fault.kind === FaultKind.ERROR ? undefined : troubles?.[fault.kind];
        response.writeHead(trouble?.status ?? 500, trouble?.headers ?? JSON_TYPE);
        response.end(trouble?.body ?? '{"error":1,"message":"failed on request"}');
        return true;
      }
    }
  }
}

function matches(pattern: string, path: string): boolean {
  const [start = '', ...rest] = pattern.split('*');
  if (!path.startsWith(start)) return false;
  if (rest.length === 0) return path === pattern;
  const end = rest.pop() ?? '';
  let from = start.length;
  for (const part of rest) {
    const at = path.indexOf(part, from);
    if (at < 0) return false;
    from = at + part.length;
  }
  return path.length - end.length >= from && path.endsWith(end);
}
