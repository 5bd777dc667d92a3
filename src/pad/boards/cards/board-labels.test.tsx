/*
 * Checks the words that useBoardLabels gives for one board in several active channels, with the
 * clock held still. Each case sets the active channel, lays its fields over an idle board and
 * compares only the labels it names.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, type BoardInfo, IdleBoard } from '#core';
import { atWork } from '../../testing/at-work';
import { useBoardLabels } from './board-labels';

const now = new Date('2026-03-01T12:00:00Z').getTime();
const HOUR = 3_600_000;

// The spy is itself a function, and Vitest would run a function returned from beforeEach as a
// cleanup, hence the void.
beforeEach(() => void vi.spyOn(Date, 'now').mockReturnValue(now));
afterEach(() => void vi.restoreAllMocks());

// The clock counts in milliseconds and expireAt in seconds. 60 hours ahead are 2.5 days, rounded
// down to 2. One hour ahead gives 0, and 60 hours past gives -3, which is raised to 0, so both
// read as less than a day.
test.each<[string, Partial<BoardInfo>, object]>([
  ['smart.RECENT', { folderId: 'F' }, { name: 'Untitled', folderName: 'Plans' }],
  ['smart.DELETED_BOARDS', { channelId: 'F', folderId: 'G' }, { folderName: 'Plans' }],
  ['F', { folderId: 'F' }, { folderName: '' }],
  ['smart.TEMPLATES', { folderId: 'F' }, { folderName: '' }],
  ['smart.DELETED_BOARDS', { expireAt: (now + 60 * HOUR) / 1000 }, { time: '2 days left' }],
  ['smart.DELETED_BOARDS', { expireAt: (now + HOUR) / 1000 }, { time: 'Less than a day left' }],
  [
    'smart.DELETED_BOARDS',
    { expireAt: (now - 60 * HOUR) / 1000 },
    { time: 'Less than a day left' },
  ],
  ['smart.DELETED_BOARDS', { expireAt: 0 }, { time: '' }],
  ['smart.RECENT', { lastEditAt: 0 }, { time: '' }],
])('in %s a board with %o says %o', async (at, fields, labels) => {
  const folder = { channelId: 'F', name: 'Plans', type: 'folder' } as const;
  const { use } = await atWork(actions.channel.setChannels([folder], at));
  // The fields come last, so a case can replace the edit time of an hour ago with 0, which leaves
  // the time empty.
  const board = { ...IdleBoard, boardId: 'b', lastEditAt: now - HOUR, ...fields };
  expect(use(() => useBoardLabels(board))).toMatchObject(labels);
});
