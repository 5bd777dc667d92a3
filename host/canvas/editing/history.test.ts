/*
 * Checks undo and redo on a page that others change too. The user's edits go through `edited`,
 * which records them in the history, while `changeBySomebody` and `page.edit` change the page
 * without a step to take back. Each test then compares what is left on the page.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { PageAlone } from '../testing/page-alone';
import { addLayer, duplicateLayer } from './layers';

const stroke = (id: number) => new pb.DrawPath.Stroke().setId(id).setPointsXYList([id, 0, id, 9]);

test('undo passes over what others have taken away, and redo ends with the next step', () => {
  const page = new PageAlone();
  const { edited } = page;
  const ids = () =>
    page.content.items.map(({ content }) => (content as pb.DrawPath.Stroke).getId());
  for (const id of [1, 2, 3]) edited.change([{ to: stroke(id) }]);
  page.changeBySomebody([{ from: stroke(3) }]);
  // Taking back stroke 3 yields no steps, as it is gone already, so that deed is dropped and the
  // one before it, stroke 2, is undone in the same call.
  edited.history.undo();
  expect(ids()).toEqual([1]);
  edited.history.redo();
  expect(ids()).toEqual([1, 2]);

  edited.history.undo();
  edited.change([{ to: stroke(4) }]);
  expect(edited.history.canRedo).toBe(false);

  // As an eraser does that goes over one stroke after the other.
  edited.change([{ from: stroke(1) }]);
  // Joins the deed before it, so a single undo brings back both 1 and 4.
  edited.change([{ from: stroke(4) }], { continues: true });
  expect(ids()).toEqual([]);
  edited.history.undo();
  expect(ids()).toEqual([1, 4]);
  edited.history.redo();
  expect(ids()).toEqual([]);
});

test('what comes back whose layer somebody has deleted meanwhile is seen all the same', () => {
  const page = new PageAlone();
  const { edited } = page;
  const seen = () => page.content.items.map(({ content }) => content.getLayerId());
  addLayer(edited, '0');
  // `addLayer` has made the new layer the active one, so this is its id.
  const { layerId = '' } = edited.newPlace() ?? {};
  edited.change([{ to: stroke(1).setLayerId(layerId) }]);
  edited.change([{ from: stroke(1) }]);
  const deleted = new pb.PageEventDeleteLayer().setLayerId(layerId);
  page.edit(new pb.PageEvent().setDeleteLayer(deleted));
  edited.history.undo();
  expect(seen()).toEqual(['0']);
  edited.history.redo();
  expect(seen()).toEqual([]);

  // With its own layer it comes back there.
  edited.history.undo();
  duplicateLayer(edited, '0');
  const copied = seen();
  edited.history.undo();
  edited.history.redo();
  expect(seen()).toEqual(copied);
});
