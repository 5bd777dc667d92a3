/*
 * Checks edits so large that they are done in portions over several turns, and what happens when
 * something else comes in between. `start` leaves a page in the middle of such a move, with some
 * strokes at 7 and the others still at 0. The clock is mocked and the timers are fake, so the rest
 * waits until a test runs the timers, calls `history.finish` or begins another deed, which
 * finishes the former one first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Content, keyOf } from '#drawing';
import * as pb from '#protocol';
import { colorSelection, deleteSelection } from '../selection/menu/actions';
import { deskWith } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { addLayer } from './layers';
import { wipeStrokes } from './wipe';

const COUNT = 40;
const ids = Array.from({ length: COUNT }, (_, index) => index + 1);
/** So long that only a few of them are moved at once. */
const POINTS = 10_000;

/**
 * All numbers in the list are the same, so the first one tells where the stroke is.
 */
const stroke = (id: number, left = 0) =>
  new pb.DrawPath.Stroke().setId(id).setPointsXYList(Array.from({ length: POINTS }, () => left));

const movedTo = (left: number) => (content: Content) =>
  content instanceof pb.Magnet
    ? content
    : content.clone().setPointsXYList(stroke(0, left).getPointsXYList());

/** Each look at the clock finds the time of a turn over. */
beforeEach(() => {
  vi.useFakeTimers();
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => {
    now += 10;
    return now;
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** A page on which all strokes are being moved, and only some have arrived. */
function start() {
  const page = new PageAlone();
  const { edited, content } = page;
  // `change` does everything in one portion, so all the strokes are there before the move begins.
  edited.change(ids.map((id) => ({ to: stroke(id) })));
  const strokes = () =>
    content.items.flatMap((item) => (item.content instanceof pb.Magnet ? [] : [item.content]));
  const lefts = () => strokes().map((each) => each.getPointsXYList()[0]);
  const move = (left: number) => edited.changeAll(strokes(), movedTo(left));
  move(7);
  // Two different values mean that the first portion has arrived and something is still to come.
  const isHalfway = () => new Set(lefts()).size === 2;
  expect(isHalfway()).toBe(true);
  return { page, history: edited.history, strokes, lefts, move, isHalfway };
}

const all = (left: number) => ids.map(() => left);

test('what is moved all arrives, and then something else may follow', () => {
  const { history, lefts } = start();
  let seen: unknown;
  history.afterwards(() => {
    seen = lefts();
  });
  expect(seen).toBeUndefined();
  vi.runAllTimers();
  expect(seen).toEqual(all(7));
});

test('whatever the user does in the middle of it counts for all of it', () => {
  const { history, lefts, move, isHalfway } = start();
  // Neither this nor the redo and undo below begins yet: each waits until what is under way is
  // complete. So the page still shows the unfinished move.
  history.undo();
  expect(isHalfway()).toBe(true);
  history.redo();
  expect(isHalfway()).toBe(true);
  history.undo();
  vi.runAllTimers();
  expect(lefts()).toEqual(all(0));
  // The drawing of the strokes can still be taken back, and the move to 7 can be done again.
  expect([history.canUndo, history.canRedo]).toEqual([true, true]);

  history.redo();
  // Completes the redo to 7 before it begins, just as the move to 11 completes this one. So each
  // deed covers all strokes.
  move(9);
  move(11);
  // Both undos wait for the move to 11 to be complete. They then take back 11 and 9, and 7 is
  // left.
  history.undo();
  history.undo();
  history.finish();
  expect(lefts()).toEqual(all(7));
  expect(history.canRedo).toBe(true);
});

test('what others do in the middle of it stays, and nothing comes twice', () => {
  const { page, history, strokes, lefts } = start();
  const [first, last] = [strokes()[0], strokes().at(-1)];
  const [second, lastButOne] = [strokes()[1], strokes().at(-2)];
  // One stroke at each end is deleted and its neighbour coloured. That leaves 38 strokes, with ids
  // 2 to 39, the outer two of them red.
  page.changeBySomebody([
    ...[first, last].map((from) => ({ from })),
    ...[second, lastButOne].map((from) => ({ from, to: from?.clone().setColor('#ff0000') })),
  ]);
  const colored = () => strokes().flatMap((each) => (each.getColor() ? [each.getId()] : []));
  vi.runAllTimers();
  expect(lefts()).toEqual(all(7).slice(2));
  expect(colored()).toEqual([2, COUNT - 1]);
  history.undo();
  // Arrives while the undo is under way. It is no part of the deed, so it keeps its 5 while the
  // others go back to 0.
  page.changeBySomebody([{ to: stroke(COUNT + 1, 5) }]);
  vi.runAllTimers();
  expect(lefts()).toEqual([...all(0).slice(2), 5]);
  expect(colored()).toEqual([2, COUNT - 1]);
});

test('what follows in the middle of it is done to all', () => {
  const { page, history, strokes } = start();
  const desk = deskWith(page);
  const chooseAll = () => desk.selection.choose(strokes().map(keyOf));
  chooseAll();
  const colors = () => [...new Set(strokes().map((each) => each.getColor()))];
  colorSelection(desk, '#0000ff');
  colorSelection(desk, '#ff0000');
  // Red on the first portion and blue on the rest. A stroke that the blue had not reached would
  // show a third, empty colour.
  expect(colors()).toHaveLength(2);
  // The last ones have this colour still.
  colorSelection(desk, '#0000ff');
  vi.runAllTimers();
  expect(colors()).toEqual(['#0000ff']);

  addLayer(page.edited, '0');
  const { layerId = '' } = page.edited.newPlace() ?? {};
  const upper = strokes().slice(COUNT / 2);
  page.edited.change(upper.map((from) => ({ from, to: from.clone().setLayerId(layerId) })));
  chooseAll();
  deleteSelection(desk);
  history.finish();
  history.undo();
  // Fewer than 20 of the 40 are back, so the wiping below must also take those that the undo has
  // yet to return.
  expect(strokes().length).toBeLessThan(COUNT / 2);
  wipeStrokes(page.edited);
  vi.runAllTimers();
  expect(strokes()).toEqual([]);
});
