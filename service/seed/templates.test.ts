/*
 * Lays out each free-standing text of the templates at its own width and expects the lines, joined
 * again, to equal the content, so an unplanned wrap fails.
 */
import { expect, test } from 'vitest';
import { layOut } from '#drawing';
import * as pb from '#protocol';
import { World } from '../records/world';
import { seedTemplates } from './templates';

test('no text of a template breaks but where it was meant to', () => {
  const world = new World('');
  seedTemplates(world);
  const contents = [...world.boards.values()].flatMap(({ pages }) =>
    pages.flatMap(({ log }) => log.content.items.map(({ content }) => content)),
  );
  // Strokes give false and magnets without a text undefined; both become [] and vanish in flatMap.
  const texts = contents.flatMap((each) => (each instanceof pb.Magnet && each.getText()) || []);
  const linesOf = (text: pb.Text) => layOut(text, text.getWidth()).lines.join('\n');
  expect(texts.map(linesOf)).toEqual(texts.map((text) => text.getContent()));
});
