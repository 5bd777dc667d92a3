/*
 * Guards the action creators as a whole: their number, the form and uniqueness of their types, and
 * the defaults some fill in.
 */
import { expect, test } from 'vitest';
import { actionGroups, actions } from './index';

const creators = Object.values(actionGroups).flatMap((group) =>
  Object.values(group as Record<string, (...payload: unknown[]) => { type: string }>),
);

test('gives every one of its 355 creators a type of its own', () => {
  // One empty object is enough for all: creators that destructure their argument, such as
  // `sagaJoinBoard`, would throw without it.
  const types = new Set(creators.map((create) => create({}).type));
  // Two creators sharing a type would make the set smaller than the list.
  expect([creators.length, types.size]).toEqual([355, 355]);
  expect([...types].filter((type) => !/^[A-Z0-9]+(_[A-Z0-9]+)*$/.test(type))).toEqual([]);
});

test('fills in what callers mostly leave out', () => {
  expect(actions.quill.sagaCreatePage('b', 'p')).toMatchObject({ activateNewPage: true });
  expect(actions.quill.sagaCreatePage('b', 'p', false)).toMatchObject({ activateNewPage: false });
  expect(actions.channel.sortBoards('A2Z')).toEqual({
    type: 'SORT_BOARDS',
    sorting: 'A2Z',
    guests: [],
  });
  // `toEqual` passes over fields that are undefined, such as `code` and `callback` here.
  expect(actions.channel.sagaJoinBoard({ link: 'l' })).toEqual({
    type: 'SAGA_JOIN_BOARD',
    link: 'l',
  });
});
