/*
 * Runs a KnownPage on a real Page, with stubbed own steps and board, through the calls that a
 * service's log brings: take, shorten, add. One test compares the content of two pages that differ
 * only in when they are shown; the other watches which edits reach the board once a layer is gone.
 */
import { expect, test, vi } from 'vitest';
import { type Content, stepsFor } from '#drawing';
import { look } from '#drawing/testing/look';
import * as pb from '#protocol';
import { silentModule } from '../../../testing';
import { Page, type PageBoard } from '../page';
import { KnownPage } from './known-page';
import type { OwnSteps } from './own-steps';

const strokes = [1, 2].map((id) =>
  new pb.DrawPath.Stroke().setId(id).setPointsXYList([0, 0, 9, 9]),
);
const add = (...contents: Content[]) => stepsFor(contents.map((to) => ({ to })));

test('a page looks the same to who turns to it after its log was shortened', () => {
  const [first = new pb.DrawPath.Stroke()] = strokes;
  const looks = [true, false].map((isShown) => {
    const own = Object.create(silentModule<OwnSteps>(), {
      ofPage: { value: () => [] },
      find: { value: () => undefined },
    });
    const known = new KnownPage(new Page('page', silentModule()), own);
    // The page shown now shortens through its Page; the other shortens a bare PageLog and replays
    // the result at the later show().
    if (isShown) known.show();
    const steps = [...add(...strokes), ...stepsFor([{ from: first }])];
    known.take(new pb.PageFile().setPageEventsList(steps).setCommitIndex(1));
    known.shorten();
    // Stroke 1 returns after its deletion. Number 2 exceeds the commit index 1 just taken, else
    // add() would ignore it.
    known.add({ pageId: 'page', number: 2, steps: add(first) });
    known.show();
    return look(known.page.content);
  });
  expect(looks[1]).toEqual(looks[0]);
});

test('what is on its way to a layer is drawn again when somebody deletes that', () => {
  const [first = new pb.DrawPath.Stroke()] = strokes;
  const layer = new pb.CanvasLayer().setId('7');
  // Without isElsewhere the step counts as unsent, so it is work to keep.
  const own = add(first.clone().setLayerId('7')).map((step) => ({ pageId: 'page', step }));
  const steps = Object.create(silentModule<OwnSteps>(), {
    ofPage: { value: () => own },
    find: { value: () => undefined },
  });
  const edit = vi.fn();
  const board = Object.create(silentModule<PageBoard>(), { edit: { value: edit } });
  const known = new KnownPage(new Page('page', board), steps);
  // A page that isn't shown skips the check for deletions, and nothing would be drawn again.
  known.show();
  const added = new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer));
  known.take(new pb.PageFile().setPageEventsList([added]).setCommitIndex(1));
  expect(edit).not.toHaveBeenCalled();
  const deletion = new pb.PageEventDeleteLayer().setLayerId('7');
  const deleted = new pb.PageEvent().setDeleteLayer(deletion);
  known.add({ pageId: 'page', number: 2, steps: [deleted] });
  // Layer 7 is gone, so the stroke is expected on layer 0.
  const again = add(first.clone().setLayerId('0'));
  expect(edit.mock.calls.map(([, step]) => step.toObject())).toEqual(
    again.map((step) => step.toObject()),
  );
});
