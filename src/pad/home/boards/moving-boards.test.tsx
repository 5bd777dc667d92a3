/*
 * Draws the whole page with two boards, touches one of them in the store and counts the hidden
 * elements that cannot take focus, which stand guard over boards that have just moved.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, IdleBoard } from '#core';
import { atWork } from '../../testing/at-work';
import { BoardGridPage } from '.';

afterEach(cleanup);

test('no tap reaches a board that has just come to the place of another', async () => {
  const { channel } = actions;
  const boards = ['a', 'b'].map((boardId) => ({ ...IdleBoard, boardId, boardName: boardId }));
  const { draw, store } = await atWork(
    channel.setChannels([], 'smart.PRIVATE_BOARDS'),
    channel.setBoards(boards),
  );
  draw(<BoardGridPage />);
  // Holds back timeouts so that none can remove the guards before they are counted. Date is not
  // faked, so the edit below carries the real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const guards = () =>
    screen.getByRole('main').querySelectorAll('[aria-hidden="true"][tabindex="-1"]').length;
  expect(guards()).toBe(0);
  act(() => void store.dispatch(channel.updateBoardFields('b', { lastEditAt: Date.now() })));
  expect(guards()).toBe(2);
  vi.useRealTimers();
});
