import { magnetKey, type PageContent, partsIn, textIn } from '#drawing';
import * as pb from '#protocol';

const wordsOn = (magnet: unknown): string =>
  magnet instanceof pb.Magnet ? (textIn(magnet)?.getContent().trim() ?? '') : '';

/** What was written with a step that is taken back, unless the page has it all the same. */
export function lostWords(step: pb.PageEvent, page: PageContent): string {
  const updates = partsIn(step, pb.PageEventUpdateMagnet);
  // An update also holds what was there before.
  const written = updates.length > 0 ? updates : partsIn(step, pb.Magnet);
  return written
    .map((each) => pb.convert(each, pb.Magnet))
    .filter((magnet) => {
      const present = page.get(magnetKey(magnet.getMagnetId()))?.content;
      return wordsOn(magnet) !== '' && wordsOn(magnet) !== wordsOn(present);
    })
    .map(wordsOn)
    .join('\n');
}
