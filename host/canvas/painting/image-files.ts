import { FILE_LIMIT } from '#drawing';
import { fetchWhole, TooLarge } from '../../network/fetch-whole';

/** Milliseconds without a byte after which a connection counts as dead; large images take their time. */
const PATIENCE = 20_000;
/** Those that came last can be had again without the network. */
const MOST = 20;

export interface ImageFile {
  readonly file: Blob;
  readonly size: readonly [width: number, height: number];
}

/** Fetches each image once, for all workers that paint it. */
export class ImageFiles {
  readonly #files = new Map<string, Promise<Blob>>();
  /** Addresses from which more comes than any image has. Whoever paints them asks for ever. */
  readonly #tooLarge = new Map<string, TooLarge>();

  /** Also tells the size, which only the page can do without unpacking the image. */
  async find(source: string | Blob): Promise<ImageFile> {
    const file = typeof source === 'string' ? await this.#fetch(source) : source;
    return { file, size: await measure(file) };
  }

  /** What the device has sent to this address need not come back from there. */
  keep(address: string, file: Blob): void {
    this.#add(address, Promise.resolve(file));
  }

  #fetch(address: string): Promise<Blob> {
    const known = this.#files.get(address);
    if (known) return known;
    const refusal = this.#tooLarge.get(address);
    if (refusal) return Promise.reject(refusal);
    const file = fetchFile(address);
    this.#add(address, file);
    file.catch((error) => {
      this.#files.delete(address);
      if (error instanceof TooLarge) this.#tooLarge.set(address, error);
    });
    return file;
  }

  #add(address: string, file: Promise<Blob>) {
    this.#files.set(address, file);
    const [oldest = ''] = this.#files.keys();
    if (this.#files.size > MOST) this.#files.delete(oldest);
  }
}

async function fetchFile(address: string): Promise<Blob> {
  const { reply, content } = await fetchWhole(address, {}, PATIENCE, FILE_LIMIT);
  if (!reply.ok) throw new Error(`The image came with status ${reply.status}.`);
  return content;
}

/** A browser tells the size of an image from its first bytes. */
async function measure(file: Blob): Promise<readonly [number, number]> {
  const image = new Image();
  const address = URL.createObjectURL(file);
  await new Promise((resolve) => {
    image.onload = resolve;
    image.onerror = resolve;
    image.src = address;
  });
  URL.revokeObjectURL(address);
  return [image.naturalWidth, image.naturalHeight];
}
