/*
 * Feeds strokes in numbered parts to PassingEdits over an empty page, and records how many points
 * the listener is shown after each part that is accepted.
 */
import { expect, test } from 'vitest';
import { MOST_POINTS, PageContent } from '#drawing';
import * as pb from '#protocol';
import type { PageListener } from '../open-page';
import type { Page } from '../page';
import { PassingEdits } from './passing-edits';

test('a stroke passes only as far as one could stand on the page, from its first part on', () => {
  const seen: number[] = [];
  const listener: PageListener = {
    changed() {},
    // The list holds x and y in turn, so half its length is the number of points.
    drawn: (_key, stroke) => seen.push((stroke?.getPointsXYList().length ?? 0) / 2),
  };
  const tell = (hear: (listener: PageListener) => void) => hear(listener);
  const edits = new PassingEdits({ content: new PageContent(), tell } as unknown as Page);
  const draw = (id: number, ...lengths: number[]) => {
    for (const [index, length] of lengths.entries()) {
      const part = new pb.DrawPath.Stroke().setId(id).setPointsXYList(Array(2 * length).fill(1));
      const drawn = new pb.UpdateCanvas().setDrawPath(new pb.DrawPath().setStrokesList([part]));
      edits.hear('guest', new pb.StreamUpdate().setIndex(index).setUpdateCanvas(drawn));
    }
  };
  draw(1, 450_000);
  expect(seen).toEqual([]);
  // Part 1 would make MOST_POINTS + 10 and is dropped without being counted, so part 2 still fits
  // and fills the stroke exactly; one more point is then too many.
  draw(2, 10, MOST_POINTS, MOST_POINTS - 10, 1);
  expect(seen).toEqual([10, MOST_POINTS]);
});
