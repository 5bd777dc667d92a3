/*
 * Checks what becomes of a tap on a page when the state changes before the canvas shows. Each case
 * opens a page of the same board, dispatches one action during the pause, lets the pause run out
 * and compares the scene.
 */
import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AppAction, actions, type BoardInfo, IdleBoard } from '#core';
import { installPhone, startPages, withState } from '../../testing/phone';

await installPhone();
const { router } = await import('../../router');
await startPages();
const { useOpenPage } = await import('./use-open-page');

const { setActiveBoard, setActiveChannelId, setBoards } = actions.channel;
const [a, b] = ['a', 'b'].map((boardId): BoardInfo => ({ ...IdleBoard, boardId })) as [
  BoardInfo,
  BoardInfo,
];

beforeEach(() => {
  router.replace('HomePage', {});
  // Only the timeouts are faked, since the pause is one; other clocks go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Title, action during the pause, and scene expected after it. The same list again leaves board
 * and channel as they were, so the canvas opens.
 */
const turns: [string, AppAction, string][] = [
  ['the list comes once more', setBoards([a, b]), 'CanvasPage'],
  ['another channel is chosen', setActiveChannelId('smart.STARRED_BOARDS'), 'HomePage'],
  ['another board is the active one', setActiveBoard(b), 'HomePage'],
  ['no board is the active one', setActiveBoard(), 'HomePage'],
];

test.each(turns)(
  'when %s while a page opens, the phone never shows it without its board',
  (...turn) => {
    const [, action, scene] = turn;
    const { store, use } = withState(setBoards([a, b]));
    const home = use(() => useOpenPage(a));
    act(() => home.current.openPage({ pageId: 'a1' }));
    act(() => void store.dispatch(action));
    act(() => void vi.advanceTimersByTime(500));
    expect(router.currentScene).toBe(scene);
  },
);
