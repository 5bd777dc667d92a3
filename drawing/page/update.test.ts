/*
 * Applies steps to a page and compares the note that results. Edits made from the same earlier
 * state are merged and one of them is reversed; then an update without that earlier state is
 * tried.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { PageContent } from './page-content';
import { reverseOf } from './reverse';
import { stepsFor } from './steps-for';

const note = (words: string, color = 'yellow') =>
  new pb.Magnet()
    .setMagnetId('1')
    .setLayerId('0')
    .setPostIt(new pb.PostIt().setBackgroundColor(color).setText(new pb.Text().setContent(words)));

test('what several people do to an object at once stays, and each can take back the own part', () => {
  const page = new PageContent();
  const before = note('milk');
  for (const step of stepsFor([{ to: before }])) page.apply(step);
  // Nobody knows of the others yet.
  const changes = [note('milk, bread'), note('oat milk'), note('milk', 'blue')].map((to) => {
    // Steps and reverses are all made before any step is applied, so each edit starts from the
    // yellow 'milk'.
    const steps = stepsFor([{ from: before, to }]);
    return { steps, reverse: reverseOf(steps, page) };
  });
  for (const { steps } of changes) for (const step of steps) page.apply(step);
  expect(page.get('1')?.content.toObject()).toEqual(note('oat milk, bread', 'blue').toObject());

  // Only ', bread' goes: the first edit added nothing else, so 'oat ' and the blue stay.
  for (const step of changes[0]?.reverse(page) ?? []) page.apply(step);
  expect(page.get('1')?.content.toObject()).toEqual(note('oat milk', 'blue').toObject());
});

test('an update that does not tell what was there before takes its place', () => {
  const page = new PageContent();
  for (const step of stepsFor([{ to: note('milk') }])) page.apply(step);
  // Converted directly, not through stepsFor, so no former object is set and every value given
  // counts as changed.
  const update = pb.convert(note('bread', 'blue'), pb.PageEventUpdateMagnet);
  page.apply(new pb.PageEvent().setUpdateMagnet(update));
  expect(page.get('1')?.content.toObject()).toEqual(note('bread', 'blue').toObject());
});
