/*
 * Lets a made-up user act at random upon a page twice with the same seed, once on a clock that
 * leaps with each look and once on one that stands still, and compares what comes of it. The
 * leaping clock makes large changes stop halfway, so later actions meet unfinished work. Both runs
 * must end with the same page, selection and undo state. The count of interruptions shows that
 * such meetings really took place.
 */
import { expect, test, vi } from 'vitest';
import type { Content } from '#drawing';
import { look } from '#drawing/testing/look';
import { Random } from '#drawing/testing/random';
import * as pb from '#protocol';
import { colorSelection, deleteSelection } from '../selection/menu/actions';
import { deskWith } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { wipeStrokes } from './wipe';

/** So long that only three of them are changed at once. */
const POINTS = Array(20_000).fill(0);

/**
 * Changes a clone and leaves the given content as it was. A magnet moves to the right only, a
 * stroke by 1 in both directions.
 */
const moved = (content: Content) =>
  content instanceof pb.Magnet
    ? content.clone().setPositionX(content.getPositionX() + 1)
    : content.clone().setPointsXYList(content.getPointsXYList().map((number) => number + 1));

/** What comes of all that a hasty user does; `pause` is the time that passes with each look at the clock. */
function work(seed: number, pause: number) {
  let now = 0;
  vi.useFakeTimers();
  // With a pause of 10 the third look reads 30; with 0 all looks read the same, so no time limit
  // is ever reached.
  vi.spyOn(performance, 'now').mockImplementation(() => {
    now += pause;
    return now;
  });
  const random = new Random(seed);
  const page = new PageAlone();
  const { edited } = page;
  const { history } = edited;
  const desk = deskWith(page);
  page.subscribe({ changed: (change) => desk.selection.follow(change) });
  let [lastId, interruptions] = [0, 0];

  // Ids go on counting from one call to the next, so that no new object replaces an earlier one.
  // The eight take the places from `order` to `order + 7`.
  const draw = () => {
    const { order = 0 } = edited.newPlace() ?? {};
    const contents = Array.from({ length: 8 }, (_, index) => {
      lastId += 1;
      const content = random.happens(0.2)
        ? new pb.Magnet().setMagnetId(`${lastId}`).setPostIt(new pb.PostIt())
        : new pb.DrawPath.Stroke().setId(lastId).setPointsXYList(POINTS);
      return content.setLayerId('0').setOrder(order + index);
    });
    edited.change(contents.map((to) => ({ to })));
  };
  const choose = () => {
    history.finish();
    desk.selection.choose(
      page.content.items.flatMap(({ key }) => (random.next() < 0.9 ? key : [])),
    );
  };
  const move = () => {
    // As a touch does.
    history.finish();
    const contents = desk.selection.items.map(({ content }) => content);
    edited.changeAll(contents, moved);
  };
  const color = () => colorSelection(desk, random.happens(0.5) ? '#ff0000' : '#0000ff');
  const undo = () => history.undo();
  // Repetition makes an action likelier: 3 of these 12 entries undo. Only choosing and moving
  // finish the running work first; the others may be called right in the middle of it.
  const often = [draw, draw, choose, choose, color, color, color, move, move, undo, undo, undo];
  const seldom = [() => history.redo(), () => deleteSelection(desk), () => wipeStrokes(edited)];

  for (let round = 0; round < 30; round += 1) {
    random.one(random.happens(0.8) ? often : seldom)?.();
    // Counted before the timers run, as they may complete the work.
    if (history.isAmidst) interruptions += 1;
    if (random.happens(0.2)) vi.runOnlyPendingTimers();
  }
  // Lets all work come to its end, or a half-changed page would be compared.
  vi.runAllTimers();
  vi.restoreAllMocks();
  vi.useRealTimers();
  const { canUndo, canRedo } = history;
  const result = { page: look(page.content), canUndo, canRedo, selected: desk.selection.keys };
  return { result, interruptions };
}

test('however little time there is between frames, the same comes of what a user does', () => {
  let interruptions = 0;
  for (let seed = 1; seed <= 60; seed += 1) {
    const hasty = work(seed, 10);
    interruptions += hasty.interruptions;
    expect(hasty.result).toEqual(work(seed, 0).result);
  }
  // Without this the test would also pass if no change were ever cut short.
  expect(interruptions).toBeGreaterThan(50);
});
