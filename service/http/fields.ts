import { badRequest } from './refusal';

const MAX_TEXT = 10_000;

/**
 * The named values of a query, a form or a JSON record, read with their checks.
 * A form may hold a name twice; the first one counts.
 */
export class Fields {
  readonly #values: ReadonlyMap<string, unknown>;

  constructor(entries: Iterable<readonly [string, unknown]> = []) {
    const values = new Map<string, unknown>();
    for (const [name, value] of entries) {
      if (!values.has(name)) values.set(name, value);
    }
    this.#values = values;
  }

  has(name: string): boolean {
    return this.#values.has(name);
  }

  /** The value as it came, for preferences that the service keeps without reading them. */
  raw(name: string): unknown {
    return this.#values.get(name);
  }

  /** The text, or the empty text when it was not sent. */
  text(name: string, maxLength = MAX_TEXT): string {
    const value = this.#values.get(name);
    if (value === undefined || value === null) return '';
    if (typeof value !== 'string') throw badRequest(`${name} must be a text`);
    if (value.length > maxLength) {
      throw badRequest(`${name} is longer than ${maxLength} characters`);
    }
    return value;
  }

  /** A text that must hold more than white space; white space at both ends goes. */
  required(name: string, maxLength = MAX_TEXT): string {
    const text = this.text(name, maxLength).trim();
    if (text === '') throw badRequest(`${name} is missing`);
    return text;
  }

  /** The parts of a value that was joined with commas. */
  list(name: string): string[] {
    return this.text(name, 100_000)
      .split(',')
      .map((part) => part.trim())
      .filter((part) => part !== '');
  }

  number(name: string): number {
    const value = this.#values.get(name);
    if (value === undefined || value === null || value === '') return 0;
    const number = typeof value === 'string' ? Number(value) : value;
    if (typeof number !== 'number' || !Number.isFinite(number)) {
      throw badRequest(`${name} must be a number`);
    }
    return number;
  }

  /** One of the known values, or nothing when the field was left out or empty. */
  choice<T extends string>(name: string, known: Readonly<Record<string, T>>): T | undefined {
    const text = this.text(name);
    if (text === '') return undefined;
    const found = Object.values(known).find((value) => value === text);
    if (found === undefined) throw badRequest(`${name} has no value "${text.slice(0, 40)}"`);
    return found;
  }

  file(name: string): File | undefined {
    const value = this.#values.get(name);
    return value instanceof File ? value : undefined;
  }
}
