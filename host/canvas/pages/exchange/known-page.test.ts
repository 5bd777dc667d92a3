import { expect, test } from 'vitest';
import { type Content, stepsFor } from '#drawing';
import { look } from '#drawing/testing/look';
import * as pb from '#protocol';
import { silentModule } from '../../../testing';
import { Page } from '../page';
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
    if (isShown) known.show();
    const steps = [...add(...strokes), ...stepsFor([{ from: first }])];
    known.take(new pb.PageFile().setPageEventsList(steps).setCommitIndex(1));
    known.shorten();
    known.add({ pageId: 'page', number: 2, steps: add(first) });
    known.show();
    return look(known.page.content);
  });
  expect(looks[1]).toEqual(looks[0]);
});
