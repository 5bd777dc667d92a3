import { Table } from './storage/table';

type Kind = 'info' | 'error';

interface Line {
  readonly kind: Kind;
  readonly time: number;
  readonly text: string;
}

const KEPT_LINES = 5000;

/** The logs of the application, which outlive the page. */
export class PersistentLog {
  readonly #lines: Table<Line>;
  #next: number;

  private constructor(lines: Table<Line>) {
    this.#lines = lines;
    this.#next = Number([...lines.records.keys()].at(-1) ?? 0) + 1;
  }

  static async open(device: string): Promise<PersistentLog> {
    const lines = await Table.open<Line>(`${device}/log`);
    await lines.delete([...lines.records.keys()].slice(0, -KEPT_LINES));
    return new PersistentLog(lines);
  }

  append(kind: Kind, text: string): void {
    const key = String(this.#next).padStart(12, '0');
    this.#next += 1;
    this.#lines.set(key, { kind, time: Date.now(), text }).catch(note('log'));
  }

  read(kind: Kind): string {
    return [...this.#lines.records.values()]
      .filter((line) => line.kind === kind)
      .map(({ time, text }) => `${new Date(time).toISOString()} ${text}\n`)
      .join('');
  }
}

/** Tells the developer what a part of the host was asked to do. */
export function note(part: string): (...values: unknown[]) => void {
  // biome-ignore lint/suspicious/noConsole: the console of the page is where the host speaks.
  return (...values) => console.info(`[host] ${part}:`, ...values);
}
