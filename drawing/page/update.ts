import * as pb from '#protocol';
import { changeAlike } from './change-alike';
import type { Content } from './item';

/*
 * An update brings an object whole, but for its place. It also tells what its author has changed: two
 * people may write on the same note at once, or one gives it another colour.
 */

type Part = pb.Text | pb.PostIt | pb.Shape | pb.Connector | pb.Section;

const partOf = (holder: pb.Magnet | pb.PageEventUpdateMagnet): Part | undefined =>
  holder.getText() ??
  holder.getPostIt() ??
  holder.getShape() ??
  holder.getConnector() ??
  holder.getSection();

/** Nothing where only the place differs. */
export function updateBetween(
  from: pb.Magnet,
  to: pb.Magnet,
): pb.PageEventUpdateMagnet | undefined {
  const former = pb.convert(from, pb.PageEventUpdateMagnet);
  const update = pb.convert(to.clone(), pb.PageEventUpdateMagnet);
  if (pb.isSame(former, update)) return undefined;
  partOf(update)?.setFormer(pb.convert(former, pb.Magnet));
  return update;
}

/** The object as the update leaves it. */
export function updated(magnet: pb.Magnet, update: pb.PageEventUpdateMagnet): Content {
  const to = pb.convert(update.clone(), pb.Magnet);
  const from = partOf(to)?.getFormer() ?? new pb.Magnet().setMagnetId(update.getMagnetId());
  partOf(to)?.setFormer(undefined);
  return changeAlike(magnet, from, to);
}
