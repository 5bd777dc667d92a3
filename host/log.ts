import { Table } from './storage/table';

type Kind = 'info' | 'error';

interface Line {
  readonly kind: Kind;
  readonly text: string;
}

const KEPT_LINES = 5000;

/** The logs of the application, which outlive the page and are shared by all pages of a device. */
export class PersistentLog {
  readonly #page = crypto.randomUUID();
  readonly #lines: Table<Line>;
  #written = 0;

  private constructor(lines: Table<Line>) {
    this.#lines = lines;
  }

  static async open(device: string): Promise<PersistentLog> {
    const lines = await Table.open<Line>(`${device}/log`);
    await lines.delete([...lines.records.keys()].slice(0, -KEPT_LINES));
    return new PersistentLog(lines);
  }

  append(kind: Kind, text: string): void {
    this.#written += 1;
    const place = String(this.#written).padStart(8, '0');
    const key = `${new Date().toISOString()} ${place} ${this.#page}`;
    this.#lines.set(key, { kind, text }).catch(note('log'));
  }

  read(kind: Kind): string {
    return [...this.#lines.records]
      .filter(([, line]) => line.kind === kind)
      .map(([key, { text }]) => `${key.split(' ', 1)[0]} ${text}\n`)
      .join('');
  }
}

/** Tells the developer what a part of the host was asked to do. */
export function note(part: string): (...values: unknown[]) => void {
  // biome-ignore lint/suspicious/noConsole: the console of the page is where the host speaks.
  return (...values) => console.info(`[host] ${part}:`, ...values);
}
