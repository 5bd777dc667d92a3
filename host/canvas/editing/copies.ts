import type { Content } from '#drawing';
import * as pb from '#protocol';
import { newNumber, newObjectId } from '../pages';

/** The same things as new ones. Where one of them names another, its copy names that one's copy, and nothing else. */
export function copiesOf(contents: readonly Content[]): Content[] {
  const magnets = contents.filter((content) => content instanceof pb.Magnet);
  const ids = new Map(magnets.map((magnet) => [magnet.getMagnetId(), newObjectId()]));
  return contents.map((content) => {
    const copy = content.clone();
    if (!(copy instanceof pb.Magnet)) return copy.setId(newNumber());
    const line = copy.getConnector();
    for (const end of [line?.getStart(), line?.getEnd()]) {
      // What holds the line on may not hold its copy.
      end?.setMagnetId(ids.get(end.getMagnetId()) ?? '0');
    }
    return copy
      .setMagnetId(ids.get(copy.getMagnetId()) ?? newObjectId())
      .setMemberIdsList(copy.getMemberIdsList().flatMap((id) => ids.get(id) ?? []));
  });
}
