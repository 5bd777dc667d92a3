/*
 * Translates one step into calls on a draft, which collects what becomes of things, layers and
 * background. Packed actions come first, in their order, then the same kinds in the step itself,
 * then those that are never packed; whatever a step does not carry is passed over. Objects are
 * changed by way of clones that replace the old ones under the same key, and a change to an object
 * that the draft cannot find does nothing.
 */
import * as pb from '#protocol';
import type { Draft } from './draft';
import { isMagnet, keyOf, magnetKey, strokeKey } from './item';
import { asPicture } from './pixel-draw';
import { added, updated } from './update';

/** Everything that can stand in a step of its own and in a packed one. */
type Action = pb.PageEvent | pb.PackedAction;

/** Does a step, unless it takes back another one: that is done by the log, which knows the other. */
export function perform(step: pb.PageEvent, draft: Draft): void {
  for (const action of step.getPackedEvent()?.getActionsList() ?? []) performAction(action, draft);
  performAction(step, draft);
  performAlone(step, draft);
}

function performAction(action: Action, draft: Draft) {
  // Within one action additions come before deletions, so an object that it both adds and deletes
  // is gone in the end.
  add(action.getAddMagnet(), draft);
  transform(action.getTransformMagnet(), draft);
  update(action.getUpdateMagnet(), draft);
  regroup(action.getUpdateGroup(), draft);
  const deleted = action.getDeleteMagnet();
  if (deleted) draft.delete(magnetKey(deleted.getMagnetId()));
  for (const id of action.getDeleteDrawPaths()?.getPathIdsList() ?? []) draft.delete(strokeKey(id));

  const pasted = action.getAddLasso();
  for (const each of pasted?.getAddMagnetsList() ?? []) add(each, draft);
  for (const stroke of strokesIn(pasted)) draft.add(stroke);
  const cut = action.getDeleteLasso();
  for (const id of cut?.getMagnetIdsList() ?? []) draft.delete(magnetKey(id));
  // Only the key of a cut stroke is used, whatever else was sent with it.
  for (const stroke of strokesIn(cut)) draft.delete(keyOf(stroke));

  const layer = action.getAddLayer()?.getLayer();
  if (layer) draft.addLayer(layer);
  const dropped = action.getDeleteLayer();
  if (dropped) draft.deleteLayer(dropped.getLayerId());
}

/** What is never packed. */
function performAlone(step: pb.PageEvent, draft: Draft) {
  for (const stroke of strokesIn(step.getAddDrawPath())) draft.add(stroke);
  const pixels = step.getAddPixelDraw()?.getPixelDraw();
  // The whole step is handed over because the picture's id is computed from its guest and message
  // number.
  if (pixels) draft.addOnTop(asPicture(step, pixels));

  const moved = step.getTransformLasso();
  for (const each of moved?.getTransformMagnetsList() ?? []) transform(each, draft);
  for (const each of moved?.getUpdateMagnetsList() ?? []) update(each, draft);
  // Not `add`: a stroke that somebody deleted meanwhile must not come back by being moved.
  for (const stroke of strokesIn(moved)) draft.change(stroke);

  if (step.hasWipePage()) draft.deleteAll(() => true);
  const wiped = step.getWipeDrawPaths()?.getLayerId();
  // Undefined means that the step wipes no strokes. Objects on a wiped layer stay.
  if (wiped !== undefined) {
    draft.deleteAll((each) => !(each instanceof pb.Magnet) && each.getLayerId() === wiped);
  }
  const layer = step.getUpdateLayer()?.getLayer();
  if (layer) draft.changeLayer(layer);
  const background = step.getSetBackground();
  if (background) draft.background = background.getBackgroundMeta();
}

const strokesIn = (holder: { getDrawPath(): pb.DrawPath | undefined } | undefined) =>
  holder?.getDrawPath()?.getStrokesList() ?? [];

function add(given: pb.PageEventAddMagnet | undefined, draft: Draft) {
  const magnet = given?.getMagnet();
  if (magnet) draft.add(added(magnet, draft.find(keyOf(magnet))));
}

/** Messages are shared with those who sent them: a changed object is a new one. */
function change(magnetId: string, draft: Draft, alter: (magnet: pb.Magnet) => void) {
  const magnet = draft.find(magnetKey(magnetId))?.clone();
  if (!(magnet instanceof pb.Magnet)) return;
  alter(magnet);
  draft.add(magnet);
}

/**
 * `id` is given when the transform is part of an update, whose own id then counts instead of the
 * one inside.
 */
function transform(given: pb.PageEventTransformMagnet | undefined, draft: Draft, id?: string) {
  if (!given) return;
  const { Mask } = pb.PageEventTransformMagnet;
  // What the mask leaves out is ignored: a position of 0 that was never set must not move the
  // object.
  const has = (flag: number) => (given.getMask() & flag) !== 0;
  change(id ?? given.getMagnetId(), draft, (magnet) => {
    if (has(Mask.POSITION)) {
      magnet.setPositionX(given.getPositionX()).setPositionY(given.getPositionY());
    }
    if (has(Mask.ROTATION)) magnet.setRotation(given.getRotation());
    if (has(Mask.SCALE)) magnet.setScale(given.getScale());
    if (has(Mask.ISLOCKED)) magnet.setIsLocked(given.getIsLocked());
    if (has(Mask.LAYER)) {
      // Layer first, then order: [-1, 10] means layer '-1' and order 10.
      const [layerId = 0, order = 0] = given.getLayerList();
      magnet.setLayerId(String(layerId)).setOrder(order);
    }
  });
}

function update(given: pb.PageEventUpdateMagnet | undefined, draft: Draft) {
  if (!given) return;
  const id = given.getMagnetId();
  // Taken before the transform, which puts a clone into the draft and leaves this one as it was;
  // `updated` needs both states.
  const before = draft.find(magnetKey(id));
  transform(given.getTransform(), draft, id);
  const magnet = draft.find(magnetKey(id));
  if (!magnet || !before || !isMagnet(magnet) || !isMagnet(before)) return;
  draft.add(updated(magnet, before, given));
}

function regroup(given: pb.PageEventUpdateGroup | undefined, draft: Draft) {
  if (!given) return;
  const leaving = new Set(given.getRemovingMagnetIdsList());
  const joining = given.getAppendingMagnetIdsList();
  change(given.getMagnetId(), draft, (magnet) => {
    // Those who join are added last, so an id in both lists is a member in the end: members 1 and
    // 2, with 2 leaving and 1 and 3 joining, become 1 and 3.
    const staying = magnet.getMemberIdsList().filter((id) => !leaving.has(id));
    magnet.setMemberIdsList([...new Set([...staying, ...joining])]);
  });
}
