/*
 * Drives `BoardDrag` without any views: frames are made up, and points are chosen to fall inside
 * or outside of them. Measuring stays asynchronous as it is on a device, so the tests also cover
 * what happens while a frame is still awaited.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { IdleBoard } from '#core';
import { BoardDrag, type Frame } from './board-drag';

const board = (boardId: string) => ({ ...IdleBoard, boardId });
/**
 * With the default size, `at(200, 0)` reaches from 200 to 300 across and from 0 to 100 down, so
 * (250, 50) is its middle.
 */
const at = (x: number, y: number, width = 100, height = 100): (() => Promise<Frame>) => {
  return async () => ({ x, y, width, height });
};

/** Two boards at the right, one that may not be moved, and a folder in a list at the left. */
let drag: BoardDrag;
const onCatch = vi.fn();
const setScrollState = vi.fn();
// Both mocks live as long as the module, so their calls are wiped before a new drag registers
// them.
beforeEach(() => {
  vi.resetAllMocks();
  drag = new BoardDrag();
  drag.addView('a', { measure: at(200, 0), dragData: { draggable: true, payload: board('a') } });
  drag.addView('b', { measure: at(300, 0), dragData: { draggable: true, payload: board('b') } });
  drag.addView('c', { measure: at(400, 0), dragData: { draggable: false, payload: board('c') } });
  drag.addView('folder', { measure: at(0, 300, 100, 48), catchData: { onCatch } });
  drag.addList('folders', { measure: at(0, 0, 100, 600), setScrollState });
});

/**
 * `move` does not hand out its promise. A timer runs after the pending promise steps, so by then
 * the frames are measured and the lists told.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
const dragged = () => drag.getState().payloads.map(({ boardId }) => boardId);

test('boards are taken one after the other, and dropped on the folder under the finger', async () => {
  expect(await drag.lift({ x: 250, y: 50 })).toBe('lifted');
  await drag.append({ x: 350, y: 50 });
  // Board `a` is held already, so this changes nothing.
  await drag.append({ x: 250, y: 50 });
  expect(dragged()).toEqual(['a', 'b']);

  // The folder spans 0 to 100 across and 300 to 348 down. `drop` has to wait for the measuring
  // that this movement starts.
  drag.move({ x: 50, y: 320 });
  await drag.drop();
  expect(onCatch).toHaveBeenCalledExactlyOnceWith([board('a'), board('b')]);
  expect(dragged()).toEqual([]);
});

test.each([
  ['what may not be moved', { x: 450, y: 50 }, 'refused'],
  ['what is no board', { x: 50, y: 320 }, 'nothing'],
])('%s stays', async (_what, point, outcome) => {
  expect(await drag.lift(point)).toBe(outcome);
  await drag.append({ x: 350, y: 50 });
  expect(dragged()).toEqual([]);
});

test('a finger that leaves before the board is found takes nothing', async () => {
  // Not awaited on purpose: `drop` clears the finger while `lift` still measures, and `lift` then
  // finds that its finger is gone.
  const lifting = drag.lift({ x: 250, y: 50 });
  drag.drop();
  expect(await lifting).toBe('nothing');
  expect(dragged()).toEqual([]);
});

// A frame's borders do not count as inside: x = 100 is the folder's right edge and y = 300 its
// top.
test('beside the folders, and on their very edge, boards fall back', async () => {
  for (const point of [
    { x: 100, y: 320 },
    { x: 50, y: 300 },
    { x: 500, y: 500 },
  ]) {
    await drag.lift({ x: 250, y: 50 });
    drag.move(point);
    await drag.drop();
  }
  expect(onCatch).not.toHaveBeenCalled();
});

test('the folders scroll while boards are held near their ends', async () => {
  await drag.lift({ x: 250, y: 50 });
  // The list is 600 high with a zone of 100 at both ends: 550 + 100 is beyond 600, 50 - 100 is
  // above 0, and 300 is in neither zone.
  for (const [y, state] of [
    [550, 1],
    [300, 0],
    [50, -1],
  ] as const) {
    drag.move({ x: 50, y });
    await settle();
    expect(setScrollState).toHaveBeenLastCalledWith(state);
  }
  drag.cancel();
  expect(setScrollState).toHaveBeenLastCalledWith(0);
});
