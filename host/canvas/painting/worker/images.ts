import type { ImageFile } from '../image-files';

/** Larger ones are not unpacked: they could take all the memory that the page has. */
const MOST_PIXELS = 64e6;
const LONGEST_SIDE = 3072;
/** What unpacked images may hold together, in pixels, before those go that nobody looks at. */
const ROOM = 16e6;
/** Milliseconds in which an image counts as looked at. */
const FRESH = 5000;
const PATIENCE = 60_000;
/** Milliseconds until an image is tried again. Each time they are twice as many, up to the last one. */
const PAUSE = { first: 1000, last: 300_000 };
/** So often an image must fail before it counts as broken. It may still come. */
const FAILURES = 3;

interface Image {
  /** As it came; to unpack it larger it need not come again. */
  file?: Blob;
  picture?: ImageBitmap;
  /** The width to which it is unpacked, and that to which it should be, in pixels. */
  width: number;
  wanted: number;
  used: number;
  /** Until it is there, or has failed. */
  loading?: Promise<void> | undefined;
  /** Since it was there last. */
  failures: number;
}

/** Gives an image; nothing if it can't be had now. */
type Find = (source: string | Blob) => Promise<ImageFile | undefined>;

/** Keeps images unpacked, no larger than they are shown. */
export class Images {
  readonly #images = new Map<string, Image>();
  readonly #find: Find;
  readonly #arrived: () => void;

  constructor(find: Find, arrived: () => void) {
    this.#find = find;
    this.#arrived = arrived;
  }

  /** The image as it is to be painted now; nothing while there is none. */
  take(uri: string, width: number): ImageBitmap | 'broken' | undefined {
    // Somebody is still uploading it.
    if (!uri) return undefined;
    const image = this.#images.get(uri) ?? { width: 0, wanted: 0, used: 0, failures: 0 };
    this.#images.set(uri, image);
    image.used = performance.now();
    // In a few sizes only, or each step of a zoom would unpack it anew.
    image.wanted = Math.min(2 ** Math.ceil(Math.log2(width)), LONGEST_SIDE);
    if (image.wanted > image.width && image.failures === 0) this.#load(uri, image);
    return image.picture ?? (image.failures < FAILURES ? undefined : 'broken');
  }

  /** Unpacks an image as large as the one whose place it takes, if that was to be seen. */
  async succeed(former: string, uri: string, usualWidth: number): Promise<void> {
    this.take(uri, this.#images.get(former)?.wanted ?? usualWidth);
    await this.#images.get(uri)?.loading;
  }

  /** Whether there will be more to see of it. */
  isAwaited(uri: string): boolean {
    const image = this.#images.get(uri);
    return image !== undefined && (image.loading !== undefined || image.failures > 0);
  }

  /** Waits for all that were asked for, and tells whether the time was enough. */
  settled(time = PATIENCE): Promise<boolean> {
    const all = Promise.all([...this.#images.values()].map(({ loading }) => loading));
    return Promise.race([
      all.then(() => true),
      new Promise<boolean>((resolve) => setTimeout(resolve, time, false)),
    ]);
  }

  /** Tries those at once that could not be had. */
  retry(): void {
    for (const [uri, image] of this.#images) {
      if (image.failures > 0) this.#load(uri, image);
    }
  }

  #load(uri: string, image: Image) {
    image.loading ??= this.#unpack(uri, image).then((isThere) => {
      image.loading = undefined;
      image.failures = isThere ? 0 : image.failures + 1;
      if (!isThere) this.#tryLater(uri, image);
      this.#arrived();
    });
  }

  #tryLater(uri: string, image: Image) {
    const pause = Math.min(PAUSE.first * 2 ** (image.failures - 1), PAUSE.last);
    setTimeout(() => {
      const isWanted = image.failures > 0 && this.#images.get(uri) === image;
      if (isWanted) this.#load(uri, image);
    }, pause);
  }

  /** Says whether that was possible. */
  async #unpack(uri: string, image: Image): Promise<boolean> {
    const width = image.wanted;
    try {
      // Those that are part of their address would hold up the page.
      const here = uri.startsWith('data:') ? await (await fetch(uri)).blob() : uri;
      const found = await this.#find(image.file ?? here);
      if (!found) return false;
      const { file, size } = found;
      image.file = file;
      if (size[0] * size[1] > MOST_PIXELS) return false;
      const resizeWidth = Math.min(width, Math.ceil(size[0] * Math.min(1, LONGEST_SIDE / size[1])));
      const picture = await createImageBitmap(file, { resizeWidth, resizeQuality: 'high' });
      image.picture?.close();
      image.picture = picture;
      image.width = resizeWidth < width ? Number.POSITIVE_INFINITY : width;
      this.#makeRoom();
      return true;
    } catch {
      return false;
    }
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
