/*
 * Checks what becomes of a link whose first look-up gets no answer: by then the user may have
 * waited, opened something else or followed another link. The hook runs against a mocked look-up,
 * and the outcome is read from the open pages of the router and from the toasts.
 */
import { act, cleanup } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi, getServerConfig, IdleBoard } from '#core';
import { receiveLink } from '../../../host/testing';
import { installPhone, startPages, withState } from '../testing/phone';

const { takeToasts } = await installPhone();
await startPages();
const { router } = await import('../router');
const { useLinkedBoards } = await import('./linked-boards');

const lookUp = vi.spyOn(getApi(), 'getBoardByIds');
const follow = (boardId: string) =>
  act(async () => receiveLink(`${getServerConfig().domain}smart.RECENT/${boardId}`));
/**
 * Gathers the ids of the boards that open pages carry in their props, which shows an offer without
 * drawing it.
 */
const offered = () =>
  router.getState().open.flatMap(({ props }) => {
    return 'board' in props ? [(props.board as typeof IdleBoard).boardId] : [];
  });

beforeEach(() => {
  vi.useFakeTimers();
  router.reset('modal');
  router.replace('HomePage', {});
  // Each board asked for is found, unless a test puts a failure in front.
  lookUp.mockReset().mockImplementation(async ({ boardIds }) => ({
    boards: boardIds.map((boardId) => ({ ...IdleBoard, boardId })),
  }));
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/**
 * Going and coming back ends at home again, so the scene alone couldn't tell this case from
 * waiting.
 */
const openAnotherAndReturn = () => {
  act(() => void router.push('CanvasPage', {}));
  act(() => void router.pop());
};

test.each<[string, () => unknown, string[]]>([
  ['is offered to who waits at home', () => {}, ['missed']],
  ['leaves alone who opened another board', openAnotherAndReturn, []],
  ['gives way to the next link', () => follow('next'), ['next']],
])('a link without an answer %s', async (_, meanwhile, boardIds) => {
  // Fails once only; a second try would find the board.
  lookUp.mockRejectedValueOnce(new TypeError('Network request failed'));
  withState().use(() => useLinkedBoards(undefined));
  await follow('missed');
  // A lost answer isn't reported as a lack of permission.
  expect(takeToasts()).toEqual([]);
  await meanwhile();
  // Long enough for the second try, which comes after a pause.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect([offered(), takeToasts()]).toEqual([boardIds, []]);
});
