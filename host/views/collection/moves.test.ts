/*
 * Checks which moves are allowed, the order they leave behind and the event they report. `inShort`
 * writes each section as its joined item ids with a space between sections, so an emptied section
 * shows as nothing before or after a space.
 */
import { expect, test } from 'vitest';
import type { CollectionItem, CollectionSection } from '#native/views/collection';
import { canDrag, moved, type Position } from './moves';

const item = (itemId: string, more: Partial<CollectionItem> = {}): CollectionItem => ({
  itemId,
  nextViewsData: {},
  ...more,
});
const inShort = (sections: readonly CollectionSection[] = []) =>
  sections.map(({ items }) => items.map(({ itemId }) => itemId).join('')).join(' ');

/**
 * Only the middle section takes drops. The outer two show that a closed section can still give an
 * item away, and that an item can be fixed by itself.
 */
const layers: CollectionSection[] = [
  { droppable: false, items: [item('x')] },
  { items: [item('a'), item('b'), item('c')] },
  { droppable: false, items: [item('z', { draggable: false })] },
];

test.each<[string, Position, Position, string | undefined]>([
  ['down', { section: 1, item: 0 }, { section: 1, item: 2 }, 'x bca z'],
  ['up', { section: 1, item: 2 }, { section: 1, item: 0 }, 'x cab z'],
  ['into another section', { section: 0, item: 0 }, { section: 1, item: 1 }, ' axbc z'],
  ['where nothing may be dropped', { section: 1, item: 0 }, { section: 2, item: 0 }, undefined],
  ['back to its place', { section: 1, item: 1 }, { section: 1, item: 1 }, undefined],
])('an item goes %s', (_, from, to, expected) => {
  // `moved` returns undefined for a refused move, and `&&` passes that on to be compared with the
  // expected undefined.
  const move = moved(layers, from, to);
  expect(move && inShort(move.sections)).toBe(expected);
});

test('what is fixed stays', () => {
  expect(canDrag(layers, { section: 1, item: 0 })).toBe(true);
  expect(canDrag(layers, { section: 2, item: 0 })).toBe(false);
  // A position without an item means the whole section, which has no `sectionId` here and so
  // cannot be dragged.
  expect(canDrag(layers, { section: 1 })).toBe(false);
});

test('pages of frames are moved by their headers', () => {
  const pages = ['p', 'q', 'r'].map((sectionId) => ({ sectionId, items: [item(sectionId)] }));
  const move = moved(pages, { section: 0 }, { section: 2 });
  expect(inShort(move?.sections)).toBe('q r p');
  expect(move?.event).toEqual({
    key: 'moveSection',
    source: { sectionId: 'p' },
    destination: { sectionId: 'r' },
  });
});

test('in a grid of all frames, the first of a page takes the others along to another page', () => {
  const frames = ['p1', 'p2', 'q1', 'q2'].map((id) => item(id, { sectionId: id[0] }));
  const move = (from: number, to: number) =>
    moved([{ items: frames }], { section: 0, item: from }, { section: 0, item: to });
  // p1 leads its group and q2 belongs to another, so p1 and p2 both go behind the q frames.
  expect(inShort(move(0, 3)?.sections)).toBe('q1q2p1p2');
  expect(move(0, 3)?.event).toMatchObject({
    key: 'moveItems',
    source: { sectionId: 'p' },
    destination: { sectionId: 'q' },
  });
  // Dropped within its own group, the leading frame moves alone.
  expect(inShort(move(0, 1)?.sections)).toBe('p2p1q1q2');
  // p2 does not lead its group, so it moves alone too, even onto a frame of q.
  expect(move(1, 2)?.event).toMatchObject({
    key: 'moveItem',
    source: { itemId: 'p2', sectionId: 'p' },
    destination: { itemId: 'q1', sectionId: 'q' },
  });
});
