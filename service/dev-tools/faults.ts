import type { ServerResponse } from 'node:http';

export const FaultKind = {
  /** Answers with status 500. */
  ERROR: 'error',
  /** Ends the connection without an answer. */
  CUT: 'cut',
  /** Answers with status 200 and a body that is no JSON. */
  TEXT: 'text',
  /** Never answers. */
  SILENT: 'silent',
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
}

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

  /** Says whether the request was struck, and so has had all the answer that it gets. */
  strike(method: string, path: string, response: ServerResponse): boolean {
    // The switches themselves must always work.
    if (path === '/' || path.startsWith('/dev-tools/')) return false;
    const fault = this.#faults.find(
      (each) => (each.method === '' || each.method === method) && matches(each.path, path),
    );
    if (!fault) return false;
    if (fault.left !== undefined) {
      fault.left -= 1;
      if (fault.left <= 0) this.remove(fault.id);
    }
    if (fault.kind === FaultKind.ERROR) {
      response.writeHead(500, { 'content-type': 'application/json' });
      response.end('{"error":1,"message":"failed on request"}');
    } else if (fault.kind === FaultKind.CUT) {
      response.destroy();
    } else if (fault.kind === FaultKind.TEXT) {
      response.writeHead(200, { 'content-type': 'text/html' }).end('<p>This is no JSON.</p>');
    }
    return true;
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
