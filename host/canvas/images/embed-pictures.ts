import { type Content, keyOf } from '#drawing';
import * as pb from '#protocol';
import { embedPicture } from '../../offline/embed-picture';
import { framing, type OpenPage } from '../pages';

/** Boards of the device show their pictures also where the service cannot be reached. */
export async function embedPictures(
  page: Pick<OpenPage, 'edit'>,
  contents: readonly Content[],
): Promise<void> {
  for (const content of contents) {
    const image = content instanceof pb.Magnet ? content.getImage()?.clone() : undefined;
    const address = image?.getUri();
    if (!image) continue;
    await embedPicture(image);
    if (image.getUri() !== address) page.edit(framing(keyOf(content), image));
  }
}
