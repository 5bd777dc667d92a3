import { addressOf } from '../../toolkit/image';
import { isShareable } from './is-shareable';

export interface ReadImage {
  /** With everything that belongs to it, so that it needs no other place to be kept. */
  readonly uri: string;
  readonly width: number;
  readonly height: number;
}

/** An image of more pixels could take all the memory that there is. */
const MOST_PIXELS = 64e6;

export class ImageTooLarge extends Error {
  override name = 'ImageTooLarge';
}

/** Reads the image at a path or address; fails for what is none. */
export async function readImage(source: string | Blob): Promise<ReadImage> {
  const file = source instanceof Blob ? source : await (await fetch(addressOf(source))).blob();
  if (!(await isShareable(file))) throw new Error('Not all devices show such images.');
  const address = URL.createObjectURL(file);
  try {
    const { naturalWidth: width, naturalHeight: height } = await load(address);
    if (width * height > MOST_PIXELS)
      throw new ImageTooLarge(`It has ${width} x ${height} pixels.`);
    // Of one that ends too early the size is known, but it is never painted.
    (await createImageBitmap(file, { resizeWidth: 1, resizeHeight: 1 })).close();
    return { uri: await dataUrlOf(file), width, height };
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** Tells the size without unpacking the image. */
function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('This is no image, or a broken one.'));
    image.src = address;
  });
}

function dataUrlOf(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}
