import { readHead } from '../pictures/picture-head';
import { smallCopy } from '../pictures/small-copy';
import { newId } from '../records/ids';
import { PREVIEW_SIDE } from '../records/pictures';
import type { World } from '../records/world';

/** Decoding takes four bytes for each. */
const MOST_PIXELS = 64_000_000;

/** Keeps a picture for the pages, and gives back its identifier; nothing when it is of no use. */
export async function keepPicture(world: World, bytes: Uint8Array): Promise<string | undefined> {
  const head = readHead(bytes);
  if (!head || head.width * head.height > MOST_PIXELS) return undefined;
  const copy = await smallCopy(bytes, PREVIEW_SIDE);
  if (!copy) return undefined;
  const preview = await copy.toDataURLAsync('image/webp', 80);
  const fileId = newId();
  world.pictures.set(fileId, { type: head.type, bytes, preview });
  return fileId;
}
