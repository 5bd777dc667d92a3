import { imagesIn } from '#drawing';
import type * as pb from '#protocol';
import { keepPicture } from '../actions/keep-picture';
import type { Board } from '../records/boards';
import { pictureAt, pictureUrl } from '../records/pictures';
import type { World } from '../records/world';

const DATA_URL = /^data:[\w/+.-]+;base64,/;

/** The same step with the pictures themselves, for places where the service cannot be reached. */
export function withPictures(world: World, step: pb.PageEvent): pb.PageEvent {
  if (imagesIn(step).length === 0) return step;
  const whole = step.clone();
  for (const image of imagesIn(whole)) {
    const picture = pictureAt(world, image.getUri());
    if (!picture) continue;
    image.setUri(`data:${picture.type};base64,${Buffer.from(picture.bytes).toString('base64')}`);
  }
  return whole;
}

/** Takes the pictures out of the steps of a board that came in a file, and keeps them. */
export async function keepPictures(world: World, board: Board): Promise<void> {
  const addresses = new Map<string, string>();
  for (const image of imagesIn(board.pages.flatMap((page) => page.log.steps))) {
    const uri = image.getUri();
    if (!DATA_URL.test(uri)) continue;
    if (!addresses.has(uri)) {
      const bytes = Buffer.from(uri.slice(uri.indexOf(',') + 1), 'base64');
      const fileId = await keepPicture(world, bytes);
      // What cannot be read stays as it is: another canvas may know better.
      addresses.set(uri, fileId ? pictureUrl(world, board.id, fileId) : uri);
    }
    image.setUri(addresses.get(uri) ?? uri);
  }
}
