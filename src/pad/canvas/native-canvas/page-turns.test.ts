/*
 * Checks `PageTurns` by following one walk over three pages, from '1' to '3' and back to '2'.
 */
import { expect, test } from 'vitest';
import { mockPage, PageFrame } from '#core';
import { PageTurns } from './page-turns';

/**
 * Their order gives the direction: from '1' to '3' the index rises from 0 to 2, so 'kLeft'; back
 * to '2' it falls, so 'kRight'.
 */
const pages = ['1', '2', '3'].map((pageId) => ({ ...mockPage, pageId }));
const dissolving = new PageFrame({ effect: 'kDissolve', direction: 'kUp' });

test('pages push each other aside, a presentation leaves them as their last frame says', () => {
  const turns = new PageTurns();
  turns.follow(pages, '1', undefined);
  expect(turns.way(false)).toEqual(['kPush', 'kNone']);
  turns.follow(pages, '1', dissolving);
  turns.follow(pages, '3', new PageFrame());
  expect(turns.way(false)).toEqual(['kPush', 'kLeft']);
  expect(turns.way(true)).toEqual(['kDissolve', 'kUp']);
  turns.follow(pages, '2', undefined);
  expect(turns.way(false)).toEqual(['kPush', 'kRight']);
  expect(turns.way(true)).toEqual(['kNone', 'kNone']);
});
