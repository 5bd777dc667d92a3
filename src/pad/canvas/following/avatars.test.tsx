/*
 * Checks how the guests on a board are filtered, sorted and grouped for the avatars, and how many
 * of them fit a window. The hook is read directly for the lists; the width cases draw the Avatars
 * component and read the labels of its buttons.
 */
import { cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { type AppAction, actions, IdleBoard, mockPage } from '#core';
import { Guest } from '#protocol';
import { atWork } from '../../testing/at-work';
import { Avatars } from '.';
import { useBoardGuestAvatarsInfo } from './guest-avatars';

afterEach(cleanup);

const { channel, quill, team, ui } = actions;

const guest = (guestId: string, userId: string, userType = 'normal', boardId = 'b') =>
  new Guest()
    .setGuestId(guestId)
    .setUserId(userId)
    .setDisplayName(userId)
    .setUserType(userType)
    .setBoardId(boardId)
    .setPageId('second');

/**
 * Zoe is there twice, Bob and bob are two users, ann has no account and carl is on another board.
 */
const everybody = [
  guest('1', 'me'),
  guest('2', 'Zoe'),
  guest('3', 'ann', 'guest'),
  guest('4', 'Bob'),
  guest('5', 'carl', 'normal', 'elsewhere'),
  guest('6', 'Zoe'),
  guest('7', 'bob'),
];
/**
 * Guest 1 is the user and so is missing from the lists of others.
 */
const onBoard = (...more: AppAction[]) =>
  atWork(
    channel.setActiveBoard({ ...IdleBoard, boardId: 'b' }),
    quill.setPages(['first', 'second'].map((pageId) => ({ ...mockPage, pageId }))),
    team.setGuests(everybody, '1'),
    ...more,
  );

test('people are listed by name, those without an account last, whom the user follows first', async () => {
  const { use, store } = await onBoard(team.setFollowedGuestId('6'));
  const info = use(useBoardGuestAvatarsInfo);
  const ids = info.otherGuestAvatars.map(({ data }) => data.guestId);
  expect(ids).toEqual(['4', '7', '2', '6', '3']);
  // Grouped by user: the followed Zoe with two guests, then Bob, bob and ann.
  expect(info.othersGuestAvatars.map((user) => user.length)).toEqual([2, 1, 1, 1]);
  // Pages count from one, so "second" is 2.
  expect(info.followGuestAvatar).toMatchObject({ pageIndex: 2, isMultipleLogin: true });

  // A moved viewport must give the very same object.
  store.dispatch(team.updateGuest('4', { viewportLeft: 100 }));
  expect(use(useBoardGuestAvatarsInfo)).toBe(info);
  store.dispatch(channel.setActiveBoard({ ...IdleBoard }));
  expect(use(useBoardGuestAvatarsInfo).otherGuestAvatars).toEqual([]);
});

// The rest is counted in guests, not users: beside Bob remain bob, Zoe twice and ann, which makes
// 4.
test.each([
  [1024, ['Bob', '4 more people']],
  [1174, ['Bob', 'bob', '3 more people']],
  [1324, ['Bob', 'bob', 'Zoe', 'ann']],
])('a window of %i has room for %j', async (width, expected) => {
  const { draw } = await onBoard(ui.setWindowSize(width, 800));
  draw(<Avatars />);
  const [, ...others] = screen.getAllByRole('button').map((view) => view.ariaLabel);
  expect(others).toEqual(expected);
});
