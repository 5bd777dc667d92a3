/*
 * Turns pairs of what stood before and what stands after into the page events that lead from one
 * to the other. The pairs are first split into portions by estimated size. Each portion then gives
 * at most one deletion, one combined change and one addition, in this order, with changes of group
 * members right after the combined change. Which sides of a pair are there decides its way: both
 * are compared field by field, and a pair with neither gives no event.
 */
import * as pb from '#protocol';
import { type Content, isMagnet, isStroke } from './item';
import { updateBetween } from './update';

/** Something before and after a change: without the first it is new, without the second it goes. */
export interface ContentChange {
  readonly from?: Content | undefined;
  readonly to?: Content | undefined;
}

/** In bytes. Sockets cut off what is much longer, and all who have the page open do a step at once. */
const LONGEST_STEP = 250_000;

/** The steps that make these changes: mostly one, more where it would get too long to be sent. */
export const stepsFor = (edits: readonly ContentChange[]): pb.PageEvent[] =>
  inPortions(edits).flatMap((portion) => {
    const added = portion.flatMap(({ from, to }) => (to && !from ? [to] : []));
    const deleted = portion.flatMap(({ from, to }) => (from && !to ? [from] : []));
    // This order holds within a portion only: what a later portion deletes goes after what an
    // earlier one adds.
    return [...deleting(deleted), ...changing(portion), ...adding(added)];
  });

/** Each as much as is done and sent at once. */
export function inPortions(edits: readonly ContentChange[]): ContentChange[][] {
  const portions: ContentChange[][] = [];
  // Every length is at least 100, so starting without room makes the first edit open a portion.
  // Otherwise there would be none to push to, and the edit would be lost silently.
  let room = 0;
  for (const edit of edits) {
    const length = lengthOf(edit);
    // With lengths of 200,000, 60,000 and 40,000 the first leaves room for 50,000, so the second
    // opens a new portion, which the third joins. An edit longer than the limit is not split: it
    // leaves the room negative, so the next one starts afresh.
    if (length > room) {
      portions.push([]);
      room = LONGEST_STEP;
    }
    portions.at(-1)?.push(edit);
    room -= length;
  }
  return portions;
}

/** Objects are only sent whole when they are new, strokes always. */
function lengthOf({ from, to }: ContentChange): number {
  if (!to || (from && isMagnet(to))) return 100;
  if (isMagnet(to)) return 100 + to.serializeBinary().length;
  // Only strokes get here. Four bytes are counted for each number: 1,000 coordinates and 500
  // pressures make 100 + 4 * 1,500 = 6,100.
  return 100 + 4 * (to.getPointsXYList().length + to.getPressuresList().length);
}

function adding(contents: readonly Content[]): pb.PageEvent[] {
  if (contents.length === 0) return [];
  const path = new pb.DrawPath().setStrokesList(contents.filter(isStroke));
  const magnets = contents.filter(isMagnet);
  // Strokes alone go as a plain path; with even one magnet among them, all go together in a single
  // lasso event.
  if (magnets.length === 0) {
    return [new pb.PageEvent().setAddDrawPath(new pb.PageEventAddDrawPath().setDrawPath(path))];
  }
  const added = new pb.PageEventAddLasso()
    .setAddMagnetsList(magnets.map((magnet) => new pb.PageEventAddMagnet().setMagnet(magnet)))
    .setDrawPath(path);
  return [new pb.PageEvent().setAddLasso(added)];
}

function deleting(contents: readonly Content[]): pb.PageEvent[] {
  if (contents.length === 0) return [];
  // A bare id is enough to delete a stroke. It tells no layer, so the affected layers are gathered
  // from the whole contents instead.
  const strokes = contents
    .filter(isStroke)
    .map((each) => new pb.DrawPath.Stroke().setId(each.getId()));
  const deleted = new pb.PageEventDeleteLasso()
    .setMagnetIdsList(contents.filter(isMagnet).map((magnet) => magnet.getMagnetId()))
    .setDrawPath(new pb.DrawPath().setStrokesList(strokes))
    .setAffectedLayersList(layersOf(contents));
  return [new pb.PageEvent().setDeleteLasso(deleted)];
}

function changing(edits: readonly ContentChange[]): pb.PageEvent[] {
  const transforms: pb.PageEventTransformMagnet[] = [];
  const updates: pb.PageEventUpdateMagnet[] = [];
  const strokes: pb.DrawPath.Stroke[] = [];
  const regroupings: pb.PageEvent[] = [];
  for (const { from, to } of edits) {
    // Additions and deletions are left to the other two functions; pairs without a difference
    // would only lengthen the event.
    if (!from || !to || pb.isSame(from, to)) continue;
    if (isStroke(to)) strokes.push(to);
    if (!isMagnet(from) || !isMagnet(to)) continue;
    const transform = transformBetween(from, to);
    const update = updateBetween(from, to);
    // A change of place travels inside the update if there is one, and by itself only where
    // nothing else differs. Sending it in both lists would tell it twice.
    if (update) updates.push(update.setTransform(transform));
    else if (transform) transforms.push(transform);
    const group = regroupingBetween(from, to);
    if (group) regroupings.push(new pb.PageEvent().setUpdateGroup(group));
  }
  // Without this, a change of group members alone would bring along an empty lasso event.
  if (transforms.length + updates.length + strokes.length === 0) return regroupings;
  const changed = new pb.PageEventTransformLasso()
    .setTransformMagnetsList(transforms)
    .setUpdateMagnetsList(updates)
    .setDrawPath(new pb.DrawPath().setStrokesList(strokes))
    .setAffectedLayersList(
      layersOf(edits.flatMap(({ from, to }) => (from && to ? [from, to] : []))),
    );
  return [new pb.PageEvent().setTransformLasso(changed), ...regroupings];
}

/**
 * Names each layer once. Changes pass both sides of a pair, so something that moves from layer 2
 * to layer 5 affects both.
 */
const layersOf = (contents: readonly Content[]) => [
  ...new Set(contents.map((content) => content.getLayerId())),
];

function transformBetween(from: pb.Magnet, to: pb.Magnet): pb.PageEventTransformMagnet | undefined {
  const { Mask } = pb.PageEventTransformMagnet;
  const isMoved =
    from.getPositionX() !== to.getPositionX() || from.getPositionY() !== to.getPositionY();
  const isRestacked = from.getLayerId() !== to.getLayerId() || from.getOrder() !== to.getOrder();
  // One bit for each kind of change, so that the mask tells which values differ. Layer and order
  // share a bit, as they are sent together.
  const mask =
    (isMoved ? Mask.POSITION : 0) |
    (from.getRotation() !== to.getRotation() ? Mask.ROTATION : 0) |
    (from.getScale() !== to.getScale() ? Mask.SCALE : 0) |
    (from.getIsLocked() !== to.getIsLocked() ? Mask.ISLOCKED : 0) |
    (isRestacked ? Mask.LAYER : 0);
  if (mask === 0) return undefined;
  const transform = pb.convert(to, pb.PageEventTransformMagnet).setMask(mask);
  // The list holds the layer, then the order: layer '4' with order 7 becomes [4, 7].
  return isRestacked ? transform.setLayerList([Number(to.getLayerId()), to.getOrder()]) : transform;
}

function regroupingBetween(from: pb.Magnet, to: pb.Magnet): pb.PageEventUpdateGroup | undefined {
  // As sets, members that merely change their order make no difference. From [a, b] to [b, c], a
  // is removed and c appended.
  const [former, members] = [new Set(from.getMemberIdsList()), new Set(to.getMemberIdsList())];
  const removing = [...former].filter((id) => !members.has(id));
  const appending = [...members].filter((id) => !former.has(id));
  if (removing.length + appending.length === 0) return undefined;
  return new pb.PageEventUpdateGroup()
    .setMagnetId(to.getMagnetId())
    .setRemovingMagnetIdsList(removing)
    .setAppendingMagnetIdsList(appending);
}
