/*
 * Checks the arithmetic of the rail and the handling of a drag without rendering anything. The
 * slots are plain values, and the drag gets a callback that records what would be shown. Heights
 * are measured from the top of the rail.
 */
import { expect, test } from 'vitest';
import { ToolbarPensStyles } from '#core';
import { type HeldBrush, RailDrag } from './rail-drag';
import { moved, railHeight, railSlots, slotAt, slotWhile } from './rail-slots';

/** An eraser and four pens, 176 high. */
const slots = railSlots(ToolbarPensStyles.REALISTIC, 5, 1024);

test.each([
  ['far above the rail', -500, 1],
  ['on the eraser', 20, 1],
  ['over the third pen', 136, 3],
  ['just above the lower end', 166, 4],
  ['on the lower end, where brushes go away', 176, 5],
  ['far below', 900, 5],
])('a brush held %s', (_, y, slot) => {
  expect(railHeight(slots)).toBe(176);
  expect(slotAt(slots, y)).toBe(slot);
});

test('nine upright brushes leave the bars free also on the smallest tablet', () => {
  const heights = [1024, 744].map((windowHeight) =>
    railHeight(railSlots(ToolbarPensStyles.MINIMALIST, 9, windowHeight)),
  );
  // On the higher window each brush gets 44, on the lower one 36, so the rail shrinks from 396 to
  // 324.
  expect(heights).toEqual([9 * 44, 9 * 36]);
});

test.each([
  [1, 3],
  [3, 1],
  [2, 2],
])('while brush %i is held over place %i, the others stand as they will after it', (from, to) => {
  const brushes = [0, 1, 2, 3, 4];
  const places = brushes.map((brush) => slotWhile(brush, from, to));
  // For 1 held over 3 the new order is 0, 2, 3, 1, 4. Read in that order, the places must count up
  // from 0 to 4.
  expect(moved(brushes, from, to).map((brush) => places[brush])).toEqual(brushes);
});

test('of two fingers the first one holds a brush, and only it lets go', () => {
  const shown: (HeldBrush | undefined)[] = [];
  const drag = new RailDrag((held) => shown.push(held));
  drag.touch(7, 60);
  drag.touch(8, 120);
  drag.take('pen', slots, drag.touchedAt);
  drag.move(8, slots, 900);
  expect(drag.release(8)).toBeUndefined();
  drag.move(7, slots, 100);
  expect(drag.release(7)).toMatchObject({ id: 'pen', to: 2 });
  // Taking shows place 1 and the move to 100 place 2; the move of finger 8 shows nothing, and
  // letting go ends with undefined.
  expect(shown.map((held) => held?.to)).toEqual([1, 2, undefined]);
});

test('a brush is thrown away only where the finger has taken it', () => {
  const drag = new RailDrag(() => {});
  drag.touch(7, 60);
  drag.take('pen', slots, drag.touchedAt);
  drag.move(7, slots, 150);
  // Another tablet of the user has fewer brushes, and the finger rests.
  const fewer = { ...slots, count: 4 };
  // Place 4 was an ordinary one among five brushes when the finger last moved, and the answer
  // keeps that although 4 is now the count.
  expect(drag.release(7)).toMatchObject({ to: fewer.count, isOverBin: false });
  drag.touch(7, 60);
  drag.take('pen', fewer, drag.touchedAt);
  drag.move(7, fewer, 150);
  expect(drag.release(7)?.isOverBin).toBe(true);
});
