/*
 * Checks how AsyncStateManager weighs the user's changes against the reports of the service, with
 * no store or service behind it. Dispatch is a mock, so its calls are what a store would have
 * received, and fake timers let the three seconds of holding pass at once. Each test starts with a
 * new manager, so no contested value or moment carries over. The first tests make plain updates;
 * the colour tests make attempts and answer them in an order of their own.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { actions } from './actions';
import { AsyncStateManager, type Settle } from './optimistic-updates';

const dispatch = vi.fn();
let manager: AsyncStateManager;

beforeEach(() => {
  vi.useFakeTimers();
  manager = new AsyncStateManager();
  manager.init({ dispatch });
});
afterEach(() => {
  vi.useRealTimers();
  // Also drops the implementations that the colour tests give to the mock, which would otherwise
  // live on in later tests.
  dispatch.mockReset();
});

const star = (isStarred: boolean, isRemote: boolean, boardId = 'b') =>
  manager.update({
    action: actions.channel.updateBoardFields,
    key: boardId,
    params: [boardId, { isStarred }],
    isRemote,
  });
/** The stars that reached the store since the last look. */
const shown = () => {
  const stars = dispatch.mock.calls.map(([action]) => action.fields.isStarred);
  dispatch.mockClear();
  return stars;
};

test('holds back what the service says until the change has settled', () => {
  star(true, false);
  expect(shown()).toEqual([true]);
  vi.advanceTimersByTime(2000);
  star(false, true);
  // The hold belongs to one key. The report on 'b' waits behind its running timer, while the other
  // board has no timer and is dispatched at once.
  star(true, true, 'another board');
  expect(shown()).toEqual([true]);

  star(true, false);
  // The second change restarts the hold at 2000 ms, so it ends at 5000 and not at 3000. It also
  // replaced the waiting false as the latest value, so the timer dispatches true.
  vi.advanceTimersByTime(2999);
  expect(shown()).toEqual([true]);
  vi.advanceTimersByTime(1);
  expect(shown()).toEqual([true]);
  star(false, true);
  expect(shown()).toEqual([false]);
});

test('ends with the latest word of the service', () => {
  star(true, false);
  star(true, true);
  star(false, true);
  vi.runAllTimers();
  expect(shown()).toEqual([true, false]);
  expect(vi.getTimerCount()).toBe(0);
});

describe('a colour for which the service is asked', () => {
  let colour: string;
  const change = (backgroundColor: string) => ({
    action: actions.channel.updateBoardFields,
    key: 'b colour',
    params: ['b', { backgroundColor }] as [string, { backgroundColor: string }],
  });
  const reported = 'told:';

  // A pair answers the attempt with that index, counted from 0. In "accepted late" blue is
  // confirmed first, so the later yes to red is older and changes nothing; grey is refused and
  // blue returns.
  test.each<[string, steps: (string | [isAccepted: boolean, attempt: number])[], end: string]>([
    ['refused', ['red', [false, 0]], 'white'],
    ['refused twice', ['red', 'blue', [false, 0], [false, 1]], 'white'],
    ['refused twice, the last one first', ['red', 'blue', [false, 1], [false, 0]], 'white'],
    ['accepted, then refused', ['red', 'blue', [true, 0], [false, 1]], 'red'],
    ['accepted late', ['red', 'blue', [true, 1], [true, 0], 'grey', [false, 2]], 'blue'],
    ['refused after news', ['red', 'told: green', [false, 0]], 'green'],
    ['accepted after news', ['red', 'told: green', [true, 0], 'blue', [false, 1]], 'green'],
  ])('%s', (_what, steps, end) => {
    colour = 'white';
    dispatch.mockImplementation(({ fields }) => {
      colour = fields.backgroundColor;
    });
    const answers: Settle[] = [];
    for (const step of steps) {
      if (typeof step !== 'string') answers[step[1]]?.(step[0] ? 'accepted' : 'refused');
      else if (step.startsWith(reported)) {
        manager.update({ ...change(step.slice(reported.length + 1)), isRemote: true });
      } else {
        answers.push(manager.attempt({ ...change(step), before: change(colour).params }));
      }
    }
    vi.runAllTimers();
    expect(colour).toBe(end);
  });

  test('is not undone by a record that the service was asked for before', () => {
    dispatch.mockImplementation(({ fields }) => {
      colour = fields.backgroundColor;
    });
    const askedAt = manager.noteQuestion();
    const answer = manager.attempt({ ...change('red'), before: change('white').params });
    // The question is moment 1 and the change moment 2: green becomes the confirmed value but
    // stays hidden while red is open, until the refusal brings it out.
    manager.update({ ...change('green'), isRemote: true, askedAt });
    vi.runAllTimers();
    expect(colour).toBe('red');
    answer('refused');
    expect(colour).toBe('green');
  });

  test('is shown as the service has it when only the answer to the change was lost', () => {
    dispatch.mockImplementation(({ fields }) => {
      colour = fields.backgroundColor;
    });
    const answer = manager.attempt({ ...change('red'), before: change('white').params });
    const askedAt = manager.noteQuestion();
    answer('refused');
    expect(colour).toBe('white');
    // The refusal gave the colour back the age of white, 0, so an answer to the question of moment
    // 2 counts as newer. Dated by the undoing itself, at moment 3, it would be ignored during the
    // hold.
    manager.update({ ...change('red'), isRemote: true, askedAt });
    vi.runAllTimers();
    expect(colour).toBe('red');
  });
});

test('does nothing before it has a store', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const early = new AsyncStateManager();
  early.update({ action: actions.ui.setLoading, key: '', params: [true], isRemote: true });
  expect(error.mock.calls.flat()).toContain('AsyncStateManager not initialized');
});
