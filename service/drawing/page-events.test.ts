/*
 * Follows one page through a series of layer changes and compares the visible stack, lowest first,
 * after each of them. Magnets show up as strings and strokes as numbers, so both kinds can be told
 * apart in one list. The steps build on each other, so their order cannot be changed.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { makePage } from '../actions/make-board';
import { drawingOf, eventsFor } from './page-events';

const magnet = (id: string, layerId: string, order: number) =>
  new pb.Magnet().setMagnetId(id).setLayerId(layerId).setOrder(order);
const stroke = (id: number, layerId: string, order: number) =>
  new pb.DrawPath.Stroke().setId(id).setLayerId(layerId).setOrder(order);
const layer = (id: string, order: number, isVisible = true) =>
  new pb.CanvasLayer().setId(id).setOrder(order).setIsVisible(isVisible);

test('objects and strokes lie in the stacks of their layers, which can be moved and hidden', () => {
  const page = makePage({
    events: eventsFor([
      magnet('1', '7', 1),
      magnet('2', '0', 3),
      magnet('3', '0', 1),
      stroke(4, '0', 2),
      stroke(5, '-1', 9),
    ]),
  });
  const seen = () =>
    drawingOf(page).map((item) => (item instanceof pb.Magnet ? item.getMagnetId() : item.getId()));
  const change = (step: pb.PageEvent) => {
    // The longer list is what makes drawingOf replay the page instead of giving its kept result.
    page.events.push(step.setMessageId(page.events.length));
    return seen();
  };
  const update = (changed: pb.CanvasLayer) =>
    change(new pb.PageEvent().setUpdateLayer(new pb.PageEventUpdateLayer().setLayer(changed)));

  // Magnet 1 has been on the page from the start, but shows only once its layer 7 exists.
  const added = new pb.PageEventAddLayer().setLayer(layer('7', 1));
  expect(change(new pb.PageEvent().setAddLayer(added))).toEqual([5, '3', 4, '2', '1']);
  expect(update(layer('7', -2))).toEqual(['1', 5, '3', 4, '2']);
  expect(update(layer('0', 0, false))).toEqual(['1', 5]);

  // Order 10 puts magnet 3 above stroke 5, which has order 9 in layer -1.
  const raised = new pb.PageEventTransformMagnet()
    .setMagnetId('3')
    .setMask(pb.PageEventTransformMagnet.Mask.LAYER)
    .setLayerList([-1, 10]);
  expect(change(new pb.PageEvent().setTransformMagnet(raised))).toEqual(['1', 5, '3']);

  const deleted = new pb.PageEventDeleteLayer().setLayerId('7');
  expect(change(new pb.PageEvent().setDeleteLayer(deleted))).toEqual([5, '3']);
  expect(update(layer('7', 1))).toEqual([5, '3']);
});
