import { readHead } from '../pictures/picture-head';
import { smallCopy } from '../pictures/small-copy';
import { newId } from '../records/ids';
import { PREVIEW_SIDE } from '../records/pictures';
import type { World } from '../records/world';

/** Keeps a picture for the pages, and gives back its identifier; nothing when it is of no use. */
export async function keepPicture(world: World, bytes: Uint8Array): Promise<string | undefined> {
  const head = readHead(bytes);
  const copy = head && (await smallCopy(bytes, PREVIEW_SIDE));
  if (!copy) return undefined;
  const preview = await copy.toDataURLAsync('image/webp', 80);
  const fileId = newId();
  world.pictures.set(fileId, { type: head.type, bytes, preview });
  return fileId;
}
