import { note } from '../log';
import { Table } from '../storage/table';

/** Stands for a directory that holds no file yet. */
const DIRECTORY = 'directory';

const normal = (path: string) => path.replace(/\/+/g, '/').replace(/(.)\/$/, '$1');

/** The files of the device: every path leads to a blob. */
export class FileStore {
  readonly cacheDirectory = '/application/cache';
  readonly documentsDirectory = '/application/documents';
  readonly #entries: Table<Blob | typeof DIRECTORY>;
  readonly #addresses = new Map<string, string>();

  private constructor(entries: Table<Blob | typeof DIRECTORY>) {
    this.#entries = entries;
  }

  static async open(device: string): Promise<FileStore> {
    const files = new FileStore(await Table.open(`${device}/files`));
    // Their paths were known only to pages that have ended: they would fill the device by and by.
    files.remove(files.cacheDirectory).catch(note('files'));
    return files;
  }

  read(path: string): Blob {
    const file = this.#entries.records.get(normal(path));
    if (file === undefined || file === DIRECTORY) throw new Error(`There is no file at ${path}.`);
    return file;
  }

  exists(path: string): boolean {
    return this.#entries.records.has(normal(path)) || this.#below(path).length > 0;
  }

  /** The names in a directory. */
  list(path: string): string[] {
    if (!this.exists(path)) throw new Error(`There is no directory at ${path}.`);
    const start = normal(path).length + 1;
    return [...new Set(this.#below(path).map((key) => key.slice(start).split('/', 1)[0] ?? ''))];
  }

  async write(path: string, content: Blob): Promise<void> {
    await this.#entries.set(normal(path), content);
    this.#forgetAddress(normal(path));
  }

  async makeDirectory(path: string): Promise<void> {
    if (!this.exists(path)) await this.#entries.set(normal(path), DIRECTORY);
  }

  /** Deletes a file, or a directory with all that it holds. */
  async remove(path: string): Promise<void> {
    const gone = [normal(path), ...this.#below(path)];
    await this.#entries.delete(gone);
    for (const key of gone) this.#forgetAddress(key);
  }

  /** An address under which the page can show the file; none when the path leads to no file. */
  addressOf(path: string): string | undefined {
    const key = normal(path);
    const file = this.#entries.records.get(key);
    if (file === undefined || file === DIRECTORY) return undefined;
    const address = this.#addresses.get(key) ?? URL.createObjectURL(file);
    this.#addresses.set(key, address);
    return address;
  }

  #below(path: string): string[] {
    const start = `${normal(path)}/`;
    return [...this.#entries.records.keys()].filter((key) => key.startsWith(start));
  }

  #forgetAddress(key: string): void {
    const address = this.#addresses.get(key);
    if (address) URL.revokeObjectURL(address);
    this.#addresses.delete(key);
  }
}
