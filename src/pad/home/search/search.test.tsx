/*
 * Runs the search hooks against a real store, with the API calls mocked and the stored settings
 * held in a map. The first two tests follow a text from typing to the boards in the store, through
 * failures and changes of team. The others check that the history survives a late read, and that
 * listed boards are filtered by the keyword.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { actions, createAppStore, EventBus, EventNames, getApi, IdleBoard } from '#core';
import { loadTexts } from '../../i18n/testing';
import { installTablet, stored } from '../../testing/tablet';

// Has to run before the modules under test are loaded. Static imports would be evaluated ahead of
// this call, hence the dynamic ones below.
installTablet();
const { useMatchingIds } = await import('./matching-boards');
const { useSearch } = await import('./use-search');
const { useSearchHistory } = await import('./use-search-history');

let store = createAppStore();
/**
 * Reads the variable when it renders, so each test gets the store that beforeEach has just made.
 */
const inStore = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
const toasts: unknown[] = [];
// Registered once for all tests and bound to this one array, which is why beforeEach empties it in
// place instead of replacing it.
EventBus.default.addListener('ui:show_toast', ({ text }) => toasts.push(text));

beforeEach(async () => {
  await loadTexts();
  store = createAppStore();
  toasts.length = 0;
  stored.open.clear();
});
afterEach(() => void vi.restoreAllMocks());

const board = (boardId: string, boardName?: string) => ({ ...IdleBoard, boardId, boardName });

test('the newest text is searched for, also after a search that failed', async () => {
  store.dispatch(actions.channel.setChannels([], 'smart.RECENT'));
  const boards = [board('1', 'Harbour'), board('2', 'Kitchen'), board('3')];
  vi.spyOn(getApi(), 'listPublicTemplates').mockResolvedValue({ boards: [board('4', 'Chart')] });
  const list = vi.spyOn(getApi(), 'listBoards').mockRejectedValueOnce(new Error('no network'));
  // Takes over once the single rejection above is used up. Only one channel returns boards, so no
  // board is found twice.
  list.mockImplementation(async ({ channelId }) => ({
    boards: channelId === 'smart.ALL_BOARDS' ? boards : [],
  }));
  const onFound = vi.fn();
  const { result } = renderHook(() => useSearch(onFound), { wrapper: inStore });
  const shown = () => store.getState().channel.boards.map(({ boardId }) => boardId);

  act(() => result.current.follow('h'));
  await waitFor(() =>
    expect(toasts).toEqual(['Couldn’t search. Check your connection and try again.']),
  );

  act(() => result.current.follow('ha'));
  await waitFor(() => expect(list).toHaveBeenCalledTimes(4));
  // The trailing space is trimmed before matching, so onFound gets 'har'.
  act(() => result.current.follow('har '));
  await waitFor(() => expect(onFound).toHaveBeenCalledWith('har'));
  // 'har' is in Harbour and in Chart. Boards come before templates, whatever their names.
  expect(shown()).toEqual(['1', '4']);
  expect(store.getState().channel.activeChannelId).toBe('smart.SEARCH');

  // Board 3 has no name and is found by the default one, which the search writes into a copy. The
  // last check makes sure that the listed record stays without it.
  act(() => result.current.follow('untitled'));
  await waitFor(() => expect(shown()).toEqual(['3']));
  expect(boards[2]).not.toHaveProperty('boardName', 'Untitled');
});

test('in another team the text is searched for again, whatever was on its way', async () => {
  store.dispatch(actions.team.setActiveTeamId('team.1'));
  store.dispatch(actions.channel.setChannels([], 'smart.SEARCH'));
  // Templates answer at once, so a search waits only for the board lists that the test holds back.
  vi.spyOn(getApi(), 'listPublicTemplates').mockResolvedValue({ boards: [] });
  vi.spyOn(getApi(), 'listTeamTemplates').mockResolvedValue({ boards: [] });
  const lists = holdAnswers(getApi(), 'listBoards');
  const { result } = renderHook(() => useSearch(() => {}), { wrapper: inStore });
  const goTo = (teamId: string) =>
    act(() => void store.dispatch(actions.team.setActiveTeamId(teamId)));
  // The state comes first and the ids after it, so one comparison also shows that no old boards
  // are left.
  const shown = () => {
    const { boards, boardsState } = store.getState().channel;
    return [boardsState, ...boards.map(({ boardId }) => boardId)];
  };
  const planOf = (teamId: string) => ({ boards: [board(`of ${teamId}`, 'Plan')] });

  act(() => result.current.follow('plan'));
  await lists.answer(planOf('team.1'));
  expect(shown()).toEqual(['DONE', 'of team.1']);
  // A new team empties the results and searches without the typing pause, so PENDING is there
  // right away.
  goTo('team.2');
  expect(shown()).toEqual(['PENDING']);
  goTo('team.3');
  // This answer arrives when team.3 is already active. It must neither show its boards nor end the
  // waiting.
  await lists.answer(planOf('team.2'));
  expect(shown()).toEqual(['PENDING']);
  await lists.answer(planOf('team.3'));
  expect(shown()).toEqual(['DONE', 'of team.3']);

  // What can't be found out is not called empty.
  goTo('team.4');
  await lists.answer(new Error('no network'));
  // The failed search turns the PENDING set by the change of team back into IDLE; DONE without
  // boards would read as "nothing found".
  expect(shown()).toEqual(['IDLE']);
});

test('what was searched for is kept, also when it changes before it was read', async () => {
  stored.open.set('search_history', '["b","a"]');
  const { result } = renderHook(useSearchHistory, { wrapper: inStore });
  const keywords = () => result.current.keywords.join('');

  // The stored list is not read yet, so only 'a' shows. When ["b","a"] arrives, the addition is
  // replayed on it: 'a' moves to the front and gives 'ab'.
  act(() => result.current.add('a'));
  expect(keywords()).toBe('a');
  await waitFor(() => expect(keywords()).toBe('ab'));
  expect(stored.open.get('search_history')).toBe('["a","b"]');

  for (const keyword of 'cdef') act(() => result.current.add(keyword));
  // From 'ab', the four additions lead to 'fedcab'; the limit of five cuts off the oldest, 'b'.
  expect(keywords()).toBe('fedca');
  act(() => result.current.remove('d'));
  await waitFor(() => expect(stored.open.get('search_history')).toBe('["f","e","c","a"]'));

  // The keywords vanish at once, but the stored entry is removed asynchronously, so that check has
  // to wait.
  act(() => void EventBus.default.emit(EventNames.CLEAR_SEARCH_HISTORY));
  expect(keywords()).toBe('');
  await waitFor(() => expect(stored.open.has('search_history')).toBe(false));
});

test('boards that come to be listed later show only if they match', () => {
  // In 'Ha, bars' the letters of 'har' stand in order with others between them, and that counts as
  // a match.
  const boards = [board('1', 'Harbour'), board('2', 'Kitchen'), board('3', 'Ha, bars')];
  store.dispatch(actions.channel.setChannels([], 'smart.SEARCH'));
  store.dispatch(actions.channel.setBoards(boards));
  const { result } = renderHook(() => useMatchingIds('har'), { wrapper: inStore });
  expect(result.current).toEqual(['1', '3']);
  act(() => void store.dispatch(actions.channel.setActiveChannelId('smart.RECENT')));
  // Outside the search the answer is undefined, not an empty list, which would mean that nothing
  // matches.
  expect(result.current).toBeUndefined();
});
