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
  readonly #kept: number;
  #written = 0;
  #stored = 0;

  private constructor(lines: Table<Line>, kept: number) {
    this.#lines = lines;
    this.#kept = kept;
  }

  static async open(device: string, kept = KEPT_LINES): Promise<PersistentLog> {
    const log = new PersistentLog(await Table.open<Line>(`${device}/log`), kept);
    await log.#trim();
    return log;
  }

  append(kind: Kind, text: string): void {
    this.#written += 1;
    const place = String(this.#written).padStart(8, '0');
    const key = `${new Date().toISOString()} ${place} ${this.#page}`;
    this.#store(key, { kind, text }).catch(note('log'));
  }

  async #store(key: string, line: Line) {
    await this.#lines.set(key, line);
    this.#stored += 1;
    // The oldest go in portions.
    if (this.#stored % (this.#kept / 10) === 0) await this.#trim();
  }

  #trim(): Promise<void> {
    return this.#lines.delete([...this.#lines.records.keys()].slice(0, -this.#kept));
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
