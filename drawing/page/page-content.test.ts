/*
 * Drives pages through `PageLog` step by step and looks at what a step reports and at the order in
 * which things then lie. The helpers build bare objects, strokes and layers whose order numbers
 * decide that; where they are equal, what the page heard of first lies lower. Each test keeps one
 * log throughout, so its expectations build on the steps before them.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { type Content, type Item, strokeKey } from './item';
import { PageLog } from './page-log';
import { stepsFor } from './steps-for';

const magnet = (id: string, layerId: string, order: number) =>
  new pb.Magnet().setMagnetId(id).setLayerId(layerId).setOrder(order);
const stroke = (id: number, layerId: string, order: number) =>
  new pb.DrawPath.Stroke().setId(id).setLayerId(layerId).setOrder(order);
const layer = (id: string, order: number, isVisible = true) =>
  new pb.CanvasLayer().setId(id).setOrder(order).setIsVisible(isVisible);

/**
 * The undo test numbers these steps by their index, so each thing needs a step of its own.
 */
const addingSteps = (contents: readonly Content[]) => contents.flatMap((to) => stepsFor([{ to }]));

const idsOf = (items: readonly Item[]) =>
  items.map(({ content }) =>
    content instanceof pb.Magnet ? content.getMagnetId() : content.getId(),
  );

test('objects and strokes lie in the stacks of their layers, which can be moved and hidden', () => {
  const log = new PageLog(
    addingSteps([
      magnet('1', '7', 1),
      magnet('2', '0', 3),
      magnet('3', '0', 1),
      stroke(4, '0', 2),
      stroke(5, '-1', 9),
    ]),
  );
  const change = (step: pb.PageEvent) => {
    log.add(step);
    return idsOf(log.content.stacked());
  };
  const update = (changed: pb.CanvasLayer) =>
    change(new pb.PageEvent().setUpdateLayer(new pb.PageEventUpdateLayer().setLayer(changed)));

  // Object 1 was there before its layer and is seen only now.
  const added = new pb.PageEventAddLayer().setLayer(layer('7', 1));
  expect(change(new pb.PageEvent().setAddLayer(added))).toEqual([5, '3', 4, '2', '1']);
  // -2 is below the background's -1, so layer 7 goes under everything.
  expect(update(layer('7', -2))).toEqual(['1', 5, '3', 4, '2']);
  expect(update(layer('0', 0, false))).toEqual(['1', 5]);

  // Layer -1 with order 10 is just above stroke 5, which has 9 there.
  const raised = new pb.PageEventTransformMagnet()
    .setMagnetId('3')
    .setMask(pb.PageEventTransformMagnet.Mask.LAYER)
    .setLayerList([-1, 10]);
  expect(change(new pb.PageEvent().setTransformMagnet(raised))).toEqual(['1', 5, '3']);

  const deleted = new pb.PageEventDeleteLayer().setLayerId('7');
  expect(change(new pb.PageEvent().setDeleteLayer(deleted))).toEqual([5, '3']);
  // A change to a deleted layer does not bring it back.
  expect(update(layer('7', 1))).toEqual([5, '3']);
});

test('what somebody deleted is not changed by those who did not know, and comes back to its place', () => {
  const log = new PageLog(addingSteps([magnet('1', '0', 1), stroke(2, '0', 1), stroke(3, '0', 1)]));
  const path = (strokes: pb.DrawPath.Stroke[]) => new pb.DrawPath().setStrokesList(strokes);
  const cut = new pb.PageEventDeleteLasso()
    .setMagnetIdsList(['1'])
    .setDrawPath(path([stroke(2, '0', 1)]));
  expect(log.add(new pb.PageEvent().setDeleteLasso(cut)).removed).toHaveLength(2);

  // With -1 all flags of the mask are set, and order 5 would lift stroke 2 above stroke 3: had
  // either taken effect, the step would report items.
  const moved = new pb.PageEventTransformLasso()
    .setTransformMagnetsList([new pb.PageEventTransformMagnet().setMagnetId('1').setMask(-1)])
    .setDrawPath(path([stroke(2, '0', 5)]));
  expect(log.add(new pb.PageEvent().setTransformLasso(moved)).items).toEqual([]);

  // They return in the opposite order and yet lie as before, since their old places were kept.
  for (const step of addingSteps([stroke(2, '0', 1), magnet('1', '0', 1)])) log.add(step);
  expect(idsOf(log.content.stacked())).toEqual(['1', 2, 3]);
});

test('a guest takes back steps of its own by their number, which touches nothing else', () => {
  const byGuest = (guestId: string, messageId: number, step: pb.PageEvent) =>
    step.setGuestId(guestId).setMessageId(messageId);
  const added = addingSteps([stroke(1, '0', 1), stroke(2, '0', 1), stroke(3, '0', 1)]);
  const log = new PageLog(added.map((step, index) => byGuest('a', index + 1, step)));
  const undo = () => new pb.PageEvent().setUndo(new pb.PageEventUndo().setMessageId(1));
  const redo = () => new pb.PageEvent().setRedo(new pb.PageEventRedo().setMessageId(1));

  // Guest b's number 1 is not guest a's, so a's first stroke stays.
  expect(log.add(byGuest('b', 1, undo()))).toMatchObject({ items: [], removed: [] });
  expect(log.add(byGuest('a', 4, undo()))).toMatchObject({ items: [], removed: [strokeKey(1)] });
  expect(log.add(byGuest('a', 5, redo())).items).toHaveLength(1);
  // Stroke 1 kept its place while it was undone, so it is at the bottom again and not on top.
  expect(idsOf(log.content.stacked())).toEqual([1, 2, 3]);
});

test('a page always has a layer to draw on, also when several people have deleted all of them', () => {
  const adding = new pb.PageEventAddLayer().setLayer(layer('7', 1));
  const log = new PageLog([
    new pb.PageEvent().setAddLayer(adding),
    ...addingSteps([magnet('1', '0', 1), magnet('2', '7', 1)]),
  ]);
  const ids = () => log.content.layers.map((each) => each.getId());
  const drop = (id: string) => {
    const deleted = new pb.PageEventDeleteLayer().setLayerId(id);
    log.add(new pb.PageEvent().setDeleteLayer(deleted));
  };
  // This does nothing: the background stays.
  drop('-1');
  drop('0');
  expect(ids()).toEqual(['-1', '7']);
  log.shorten();
  expect([ids(), idsOf(log.content.stacked())]).toEqual([['-1', '7'], ['2']]);
  // Layer 7 was the last one with content, so layer 0 comes back, and with it object 1, which was
  // kept out of sight while its layer was gone.
  drop('7');
  expect([ids(), idsOf(log.content.stacked())]).toEqual([['-1', '0'], ['1']]);
});
