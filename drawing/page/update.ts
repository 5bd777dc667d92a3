import * as pb from '#protocol';
import { withEndsAlike } from '../shapes/connectors';
import { changePartsAlike } from './change-alike';
import { type Content, isMagnet } from './item';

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

/** The object as the author of an update had it before. */
export const formerOf = (update: pb.PageEventUpdateMagnet): pb.Magnet | undefined =>
  partOf(update)?.getFormer();

/** Nothing where only the place differs. */
export function updateBetween(
  from: pb.Magnet,
  to: pb.Magnet,
): pb.PageEventUpdateMagnet | undefined {
  const former = pb.convert(from, pb.PageEventUpdateMagnet);
  const update = pb.convert(to.clone(), pb.PageEventUpdateMagnet);
  if (pb.isSame(former, update)) return undefined;
  // Of a line the ends count, which only its place tells.
  partOf(update)?.setFormer(from.hasConnector() ? from.clone() : pb.convert(former, pb.Magnet));
  return update;
}

/**
 * A text that is only just begun, on which others may be writing already. Else whoever puts it on the page
 * last would take away their words.
 */
export function begun(magnet: pb.Magnet): pb.Magnet {
  const [empty, marked] = [magnet.clone(), magnet.clone()];
  empty.getText()?.setContent('');
  marked.getText()?.setFormer(empty);
  return marked;
}

/** A new object as it comes to stand where there may be one of its name already. */
export function added(magnet: pb.Magnet, present: Content | undefined): Content {
  const former = partOf(magnet)?.getFormer();
  if (!former) return magnet;
  const plain = magnet.clone();
  partOf(plain)?.setFormer(undefined);
  return present ? changePartsAlike(present, former, plain) : plain;
}

/** The object as the update leaves it, which may have moved it already from where it was before. */
export function updated(
  magnet: pb.Magnet,
  before: pb.Magnet,
  update: pb.PageEventUpdateMagnet,
): Content {
  const to = pb.convert(update.clone(), pb.Magnet);
  const former = partOf(to)?.getFormer();
  partOf(to)?.setFormer(undefined);
  const from = former
    ? pb.convert(pb.convert(former, pb.PageEventUpdateMagnet), pb.Magnet)
    : new pb.Magnet().setMagnetId(update.getMagnetId());
  const changed = changePartsAlike(magnet, from, to);
  // Older lines don't tell their place.
  if (!former?.getLayerId() || !isMagnet(changed)) return changed;
  const place = update.getTransform() ?? former;
  to.setPositionX(place.getPositionX()).setPositionY(place.getPositionY());
  to.setRotation(place.getRotation()).setScale(place.getScale());
  return withEndsAlike(changed, before, former, to);
}
