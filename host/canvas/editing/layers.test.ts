/*
 * Checks how layers are stacked, chosen, closed and taken back. `draw` puts a stroke on the active
 * layer with its name as colour, and `look` reads those names back as one string per layer, from
 * the lowest to the uppermost. The first string stays empty here, being that of the background.
 * Changes made through `page.edit` or `changeBySomebody` count as somebody else's and leave the
 * user's history alone.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { PageAlone } from '../testing/page-alone';
import { addLayer, deleteLayer, duplicateLayer, moveLayer, updateLayer } from './layers';

/** Draws a stroke on the active layer, which takes its name from it. */
function draw({ edited }: PageAlone, name: string) {
  const place = edited.newPlace();
  if (!place) return;
  // The id comes from the first letter, 97 for 'a', so the same name drawn twice would mean the
  // same stroke.
  const stroke = new pb.DrawPath.Stroke().setId(name.charCodeAt(0)).setLayerId(place.layerId);
  edited.change([{ to: stroke.setColor(name).setPointsXYList([0, 0, 9, 9]) }]);
}

const look = ({ content }: PageAlone) =>
  content.layers.map((layer) =>
    content
      .onLayer(layer.getId())
      .map((item) => (item.content instanceof pb.DrawPath.Stroke ? item.content.getColor() : ''))
      .join(),
  );

test('layers can be added, moved, copied and deleted, all but the last that can be drawn on', () => {
  const page = new PageAlone();
  const { edited } = page;
  draw(page, 'a');
  addLayer(edited, '0');
  draw(page, 'b');
  const upper = edited.activeLayer.getId();
  // Goes directly above '0', thus below 'b'. If '0' has order n, the new layer takes n + 1, which
  // 'b' had, and 'b' moves to n + 2.
  addLayer(edited, '0');
  draw(page, 'c');
  expect(look(page)).toEqual(['', 'a', 'c', 'b']);

  // '-1' is the background, at place 0. The place is raised to 1, so the layer lands just above
  // the background and not beneath it.
  moveLayer(edited, upper, '-1');
  expect(look(page)).toEqual(['', 'b', 'a', 'c']);
  duplicateLayer(edited, upper);
  expect(look(page)).toEqual(['', 'b', 'b', 'a', 'c']);
  edited.history.undo();

  deleteLayer(edited, '0');
  expect(look(page)).toEqual(['', 'b', 'c']);
  expect(page.content.layers.map((layer) => layer.getId())).not.toContain('0');
  edited.history.undo();
  expect(look(page)).toEqual(['', 'b', 'a', 'c']);
  edited.history.redo();

  const left = () => page.content.layers.map((layer) => layer.getId());
  // The ids are those of the background, 'b' and 'c'. The background is refused, 'b' goes, and 'c'
  // stays as the last one to draw on, which leaves two.
  for (const id of left()) deleteLayer(edited, id);
  expect(left()).toHaveLength(2);
});

test('whoever draws stays on their layer when somebody else puts others above it', () => {
  const page = new PageAlone();
  const { edited } = page;
  const addAbove = (id: string, order: number) => {
    const layer = new pb.CanvasLayer().setId(id).setOrder(order).setIsVisible(true);
    const step = new pb.PageEventAddLayer().setLayer(layer.setType(pb.CanvasLayer.Type.CONTENT));
    page.edit(new pb.PageEvent().setAddLayer(step));
  };
  // Reading it matters: the page then remembers this layer as the active one, though nobody has
  // chosen it.
  const first = edited.activeLayer.getId();
  addAbove('theirs', 1);
  expect(edited.activeLayer.getId()).toBe(first);

  // The uppermost takes its place, and gives it back.
  deleteLayer(edited, first);
  expect(edited.activeLayer.getId()).toBe('theirs');
  addAbove('their last', 2);
  expect(edited.activeLayer.getId()).toBe('theirs');
  // The first layer heads the remembered ones still, before 'theirs', so it is active again as
  // soon as it is back.
  edited.history.undo();
  expect(edited.activeLayer.getId()).toBe(first);
});

test('nothing new comes onto a locked or hidden layer, and the application hears why', () => {
  const page = new PageAlone();
  const layer = page.edited.activeLayer;
  // Both are made from the open layer, so the second is hidden but no longer locked, and each is
  // closed for one reason alone.
  for (const closed of [layer.clone().setIsLocked(true), layer.clone().setIsVisible(false)]) {
    updateLayer(page.edited, closed);
    draw(page, 'a');
    expect(page.refused.pop()?.toObject()).toEqual(closed.toObject());
  }
  expect(page.content.items).toEqual([]);
  updateLayer(page.edited, layer);
  draw(page, 'a');
  expect(look(page)).toEqual(['', 'a']);
});

test('a layer on which somebody else has drawn stays when its making is taken back', () => {
  const page = new PageAlone();
  addLayer(page.edited, '0');
  draw(page, 'a');
  const layerId = page.edited.activeLayer.getId();
  const other = new pb.DrawPath.Stroke().setId(1).setLayerId(layerId).setColor('b');
  page.changeBySomebody([{ to: other.setPointsXYList([0, 0, 9, 9]) }]);
  page.edited.history.undo();
  // The first undo took away 'a'. This one would take away the layer, but 'b' is on it by now and
  // must not be lost with it.
  page.edited.history.undo();
  expect(look(page)).toEqual(['', '', 'b']);
});
