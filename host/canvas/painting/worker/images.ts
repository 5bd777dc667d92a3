export type Size = readonly [width: number, height: number];

/** Larger ones are not unpacked: they could take all the memory that the page has. */
const MOST_PIXELS = 64e6;
const LONGEST_SIDE = 3072;
/** What unpacked images may hold together, in pixels, before those go that nobody looks at. */
const ROOM = 16e6;
/** Milliseconds in which an image counts as looked at. */
const FRESH = 5000;
const PATIENCE = 30_000;

interface Image {
  /** As it came; to unpack it larger it need not come again. */
  file?: Blob;
  picture?: ImageBitmap;
  /** The width to which it is or will be unpacked, in pixels. */
  width: number;
  used: number;
  /** Until it is there, or has failed. */
  loading?: Promise<void> | undefined;
  isBroken?: boolean;
}

/** Fetches images and keeps them unpacked, no larger than they are shown. */
export class Images {
  readonly #images = new Map<string, Image>();
  readonly #measure: (file: Blob) => Promise<Size>;
  readonly #arrived: () => void;

  constructor(measure: (file: Blob) => Promise<Size>, arrived: () => void) {
    this.#measure = measure;
    this.#arrived = arrived;
  }

  /** The image as it is to be painted now; nothing while there is none. */
  take(uri: string, width: number): ImageBitmap | 'broken' | undefined {
    const image = this.#images.get(uri) ?? { width: 0, used: 0 };
    this.#images.set(uri, image);
    image.used = performance.now();
    // In a few sizes only, or each step of a zoom would unpack it anew.
    const wanted = Math.min(2 ** Math.ceil(Math.log2(width)), LONGEST_SIDE);
    if (wanted > image.width && !image.loading && !image.isBroken) {
      image.loading = this.#load(uri, image, wanted);
    }
    return image.isBroken ? 'broken' : image.picture;
  }

  isLoading(uri: string): boolean {
    return this.#images.get(uri)?.loading !== undefined;
  }

  /** Waits for all that were asked for, and tells whether the time was enough. */
  settled(time = 2 * PATIENCE): Promise<boolean> {
    const all = Promise.all([...this.#images.values()].map(({ loading }) => loading));
    return Promise.race([
      all.then(() => true),
      new Promise<boolean>((resolve) => setTimeout(resolve, time, false)),
    ]);
  }

  /** Gives those another chance that could not be had. */
  retry(): void {
    for (const [uri, { isBroken }] of this.#images) if (isBroken) this.#images.delete(uri);
  }

  async #load(uri: string, image: Image, width: number) {
    try {
      const file = image.file ?? (await fetchFile(uri));
      image.file = file;
      const size = await this.#measure(file);
      if (size[0] * size[1] > MOST_PIXELS) throw new Error('The image is too large.');
      const resizeWidth = Math.min(width, Math.ceil(size[0] * Math.min(1, LONGEST_SIDE / size[1])));
      const picture = await createImageBitmap(file, { resizeWidth, resizeQuality: 'high' });
      image.picture?.close();
      image.picture = picture;
      image.width = resizeWidth < width ? Number.POSITIVE_INFINITY : width;
      this.#makeRoom();
    } catch {
      image.isBroken = image.picture === undefined;
    }
    image.loading = undefined;
    this.#arrived();
  }

  #makeRoom() {
    const byUse = [...this.#images].sort(([, a], [, b]) => b.used - a.used);
    let held = 0;
    for (const [uri, { picture, used, loading }] of byUse) {
      held += picture ? picture.width * picture.height : 0;
      if (held < ROOM || loading || performance.now() - used < FRESH) continue;
      picture?.close();
      this.#images.delete(uri);
    }
  }
}

async function fetchFile(uri: string): Promise<Blob> {
  const response = await fetch(uri, { signal: AbortSignal.timeout(PATIENCE) });
  if (!response.ok) throw new Error(`The image came with status ${response.status}.`);
  return response.blob();
}
