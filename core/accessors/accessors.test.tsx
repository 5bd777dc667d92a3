/*
 * Checks which hooks draw again after a single change of the state. They are collected from the
 * module's exports, so a new one whose name starts with `use` is checked without being listed
 * here. Each case opens a store with boards, pages and guests called `a` and `b`, draws the hooks,
 * dispatches one action and compares the names of those that drew again.
 */
import { act } from '@testing-library/react';
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { mockPage } from '../model/boards/page-info';
import { mockUser } from '../model/people/user-profile';
import { type AppAction, actions } from '../store/actions';
import { makeBoard } from '../store/testing';
import * as accessors from './index';
import { openStore } from './testing';

const { auth, channel, quill, team, ui } = actions;

/**
 * The five named here stay out of the check, because what remains in `others` is called with one
 * identifier and nothing else.
 */
const { useDebounce, useInterval, useTimeout, useShallowEqualSelector, useDirFiles, ...others } =
  accessors;
const { useGetBoardsDeletableByIds, useGetBoardsMovableByIds } = accessors;

/** Every accessor of the state; those that want an identifier get a board's, a page's or a guest's. */
const families = Object.entries({
  ...others,
  // This hook and the next want a list. Standing after the spread, the wrappers replace the plain
  // exports of the same names.
  useGetBoardsDeletableByIds: (id: string) => useGetBoardsDeletableByIds([id]),
  useGetBoardsMovableByIds: (id: string) => useGetBoardsMovableByIds([id]),
}).filter(([name]) => name.startsWith('use')) as [string, (id: string) => unknown][];

const guest = (guestId: string) => new pb.Guest().setGuestId(guestId).setBoardId('a');
const user = { ...mockUser, userId: 'me', displayName: 'Me' };

// Expected names must be in alphabetical order: the drawn ones are sorted before the comparison,
// and toEqual minds the order.
test.each<[change: string, AppAction, redrawn: string[]]>([
  ['a guest who moves', team.updateGuest('b', { viewportLeft: 5 }), ['useGuestInfo', 'useGuests']],
  [
    'an edit of another board',
    channel.updateBoardFields('b', { lastEditAt: 5 }),
    ['useBoards', 'useGetBoardsByIds'],
  ],
  [
    'an edit of the open board',
    channel.updateBoardFields('a', { lastEditAt: 5 }),
    ['useActiveBoard', 'useBoardById', 'useBoards', 'useGetBoardsByIds'],
  ],
  ['a page preview', quill.updatePagePreview('b', 'new', 'new'), ['usePages', 'useSearchPages']],
  ['a switch of the interface', ui.setCleanMode(true), ['useCleanMode']],
])('%s redraws the views that show it, and no others', (_change, action, redrawn) => {
  const { store, draw } = openStore(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    channel.setBoards([makeBoard('a'), makeBoard('b')], 'a'),
    quill.setPages(['a', 'b'].map((pageId) => ({ ...mockPage, pageId }))),
    team.setGuests([guest('a'), guest('b')], 'a'),
  );
  // Each hook is given `a`, the open board, so an edit of `b` must leave useBoardById alone
  // although useBoards draws again.
  const views = families.map(([name, accessor]) => ({ name, ...draw(() => accessor('a')) }));
  // Counted after the first draw, so that only draws set off by the action make a difference.
  const before = views.map(({ values }) => values.length);
  // Makes React finish the drawing that the action causes before the counts are compared.
  act(() => {
    store.dispatch(action);
  });
  const drawn = views.filter(({ values }, index) => values.length !== before[index]);
  expect(drawn.map(({ name }) => name).sort()).toEqual(redrawn);
});
