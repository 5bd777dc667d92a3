import { sendEvent } from '../events';
import type { FileStore } from '../files/file-store';
import { jpegOf } from './jpeg';
import { texts } from './texts';

/** Copies of what the user has picked, for the application to read by their paths. */
export class PickedFiles {
  readonly #files: FileStore;
  readonly #directory: string;

  constructor(files: FileStore) {
    this.#files = files;
    this.#directory = `${files.cacheDirectory}/picked`;
  }

  async keep(file: Blob): Promise<string> {
    const path = `${this.#directory}/${crypto.randomUUID()}`;
    await this.#files.write(path, file);
    return path;
  }

  /** Keeps a picture as a JPEG file. The user is told when it cannot be read. */
  async keepPicture(picture: Blob, longestSide?: number): Promise<string> {
    try {
      return await this.keep(await jpegOf(picture, longestSide));
    } catch (error) {
      sendEvent('showToast', { type: texts().unreadable, id: '' });
      throw error;
    }
  }

  /** Nothing but what was picked can be deleted with this. */
  async delete(path: string): Promise<void> {
    const name = path.slice(this.#directory.length + 1);
    if (path === `${this.#directory}/${name}` && /^[\w-]+$/.test(name)) {
      await this.#files.remove(path);
    }
  }
}
