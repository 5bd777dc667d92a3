import { FILE_LIMIT } from '#drawing';
import type * as pb from '#protocol';
import { isShareable } from '../canvas/images/is-shareable';
import { dataUrl } from '../files/data-url';
import { note } from '../log';
import { fetchWhole } from '../network/fetch-whole';

/** Milliseconds for each picture: whoever saves a board waits for all of them. */
const PATIENCE = 30_000;

/** Puts the picture itself in the place of its address; one that is out of reach stays so. */
export async function embedPicture(image: pb.Image): Promise<void> {
  if (image.getUri().startsWith('data:')) return;
  try {
    const end = { signal: AbortSignal.timeout(PATIENCE) };
    const { reply, content } = await fetchWhole(image.getUri(), end, PATIENCE, FILE_LIMIT);
    // Networks that ask for a sign-in answer for everybody with a page of their own.
    if (reply.ok && (await isShareable(content))) image.setUri(await dataUrl(content));
  } catch (error) {
    note('OfflineModule')(error);
  }
}
