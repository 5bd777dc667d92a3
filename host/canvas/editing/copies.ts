import type { Content } from '#drawing';
import * as pb from '#protocol';
import { newNumber, newObjectId } from '../pages';

/** The same things as new ones. Where one of them names another, its copy names that one's copy. */
export function copiesOf(contents: readonly Content[]): Content[] {
  const magnets = contents.filter((content) => content instanceof pb.Magnet);
  const ids = new Map(magnets.map((magnet) => [magnet.getMagnetId(), newObjectId()]));
  const renamed = (id: string) => ids.get(id) ?? id;
  return contents.map((content) => {
    const copy = content.clone();
    if (!(copy instanceof pb.Magnet)) return copy.setId(newNumber());
    const line = copy.getConnector();
    for (const end of [line?.getStart(), line?.getEnd()]) {
      end?.setMagnetId(renamed(end.getMagnetId()));
    }
    return copy
      .setMagnetId(renamed(copy.getMagnetId()))
      .setMemberIdsList(copy.getMemberIdsList().map(renamed));
  });
}
