/*
 * Runs the folder workflows on a store with one folder and an open board, while the api methods
 * are spied on and answer as each test decides. Refusals and lost replies are told apart, and
 * answers are held back where news from the live session has to arrive before them. The tests then
 * compare what the callback got with what the state shows.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import type { BoardInfo } from '../../model/boards/board-info';
import type { FolderMember, FolderShareTypes } from '../../model/channels/channel-info';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { holdAnswers } from '../../testing/hold-answers';
import { outcomeOf, startStore } from '../testing';

const api = getApi();
const { channel, trigger } = actions;
const refused = new ApiError('refused');

/** A folder named F, with a board open. */
function startWith(shareType?: FolderShareTypes) {
  const folder = { channelId: 'F', name: 'Plans', type: 'folder', shareType } as const;
  const store = startStore(
    channel.setChannels([folder], 'F'),
    channel.setActiveBoard(makeBoard('b')),
  );
  // Looks the folder up anew at each call, since the store replaces its state rather than changing
  // the object found earlier.
  const find = () => store.getState().channel.channels.find(({ channelId }) => channelId === 'F');
  return { store, folder, find };
}

// The void matters: vitest runs a function returned from beforeEach as a clean-up, and a spy is
// itself a function.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => void vi.restoreAllMocks());

// The columns are the share type, the boards the service answers with, what is left of the folder
// (undefined if it leaves the list) and what the open board looks like. With 'team_view' the
// folder stays without permission, and the board, which comes back undeleted, is untouched.
test.each<[FolderShareTypes | undefined, BoardInfo[], object | undefined, Partial<BoardInfo>]>([
  [undefined, [], undefined, { sharedPermission: 'none' }],
  ['private', [makeBoard('b', { isDeleted: true })], undefined, { isDeleted: true }],
  ['team_view', [makeBoard('b')], { sharePermission: 'none' }, { isDeleted: false }],
])('leaving a folder shared as %s', async (shareType, boards, left, open) => {
  const { store, find } = startWith(shareType);
  vi.spyOn(api, 'getBoardByIds').mockResolvedValue({ boards });
  const leaveFolder = vi.spyOn(api, 'leaveFolder').mockRejectedValue(refused);
  const leave = () => outcomeOf(store, (callback) => channel.sagaLeaveFolder('F', '', callback));
  const before = store.getState();
  expect(await leave()).toEqual({ errMsg: 'failed', data: refused });
  // A refused leave must not touch the state at all, so the very same object is expected.
  expect(store.getState()).toBe(before);

  leaveFolder.mockResolvedValue({ status: 200 });
  expect(await leave()).toEqual({ errMsg: 'success' });
  if (left) expect(find()).toMatchObject(left);
  else expect(find()).toBeUndefined();
  expect(store.getState().channel.activeBoard).toMatchObject(open);
});

test.each(['hardDeleteFolders', 'leaveFolder'] as const)(
  'a folder that is told to be gone has not failed to go, though the answer of %s got lost',
  async (name) => {
    const { store, find } = startWith();
    // Holds the answer back, so that the news can be dispatched while the request is still under
    // way.
    const asked = holdAnswers(api, name);
    const go = () =>
      outcomeOf(store, (callback) =>
        name === 'leaveFolder'
          ? channel.sagaLeaveFolder('F', '', callback)
          : channel.sagaDeleteFolder(['F'], '', callback),
      );
    const failing = go();
    // News of another folder does not excuse the failure: G is gone, but F was asked for. Below,
    // the same lost answer counts as a success once F itself is told.
    store.dispatch(channel.sagaOnFoldersDeleted(['G']));
    await asked.answer(new TypeError('lost'));
    expect(await failing).toMatchObject({ errMsg: 'failed' });
    const going = go();
    store.dispatch(channel.sagaOnFoldersDeleted(['F']));
    await asked.answer(new TypeError('lost'));
    expect(await going).toEqual({ errMsg: 'success' });
    expect(find()).toBeUndefined();
  },
);

test('a star is given until the service has heard of it, unless it is taken away again', async () => {
  vi.useFakeTimers();
  const { store } = startWith();
  const starFolder = vi.spyOn(api, 'starFolder').mockRejectedValue(new TypeError('lost'));
  // The first call is lost and the next succeeds, which makes the two calls expected at the end.
  const unstarFolder = vi.spyOn(api, 'unstarFolder').mockRejectedValueOnce(new TypeError('lost'));
  unstarFolder.mockResolvedValue({ status: 200 });
  store.dispatch(channel.sagaToggleFolderStar('F', true));
  await vi.advanceTimersByTimeAsync(5000);
  const tries = starFolder.mock.calls.length;
  expect(tries).toBeGreaterThan(1);
  store.dispatch(channel.sagaToggleFolderStar('F', false));
  await vi.advanceTimersByTimeAsync(60_000);
  // The count has not grown in a whole minute, so taking the star away has ended the repeats of
  // giving it.
  expect(starFolder).toHaveBeenCalledTimes(tries);
  expect(unstarFolder).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});

test('name and star show at once and stay, whatever the service says', async () => {
  const { store, folder, find } = startWith();
  vi.spyOn(api, 'renameFolder').mockRejectedValue(refused);
  vi.spyOn(api, 'starFolder').mockRejectedValue(refused);
  const { sagaRenameFolder, sagaToggleFolderStar } = channel;
  expect(
    await outcomeOf(store, (callback) => sagaRenameFolder(folder, 'Drafts', callback)),
  ).toEqual({ errMsg: 'failed', data: refused });
  // The star workflow sets no errorAs, so its callback hears of the failure without the error,
  // unlike that of the renaming above.
  expect(await outcomeOf(store, (callback) => sagaToggleFolderStar('F', true, callback))).toEqual({
    errMsg: 'failed',
  });
  expect(find()).toMatchObject({ name: 'Drafts', isStarred: true });
});

test('those with whom a folder is shared are listed anew', async () => {
  const { store, find } = startWith();
  const ada = { userId: 'ada', displayName: 'Ada', avatarUrl: '', isCreator: false } as const;
  const users = [{ ...ada, userType: 'normal', permission: 'read' } as const];
  vi.spyOn(api, 'listFolderUsers').mockResolvedValue(users);
  vi.spyOn(api, 'shareFolderToUsers').mockResolvedValue(['ben']);
  expect(
    await outcomeOf(store, (callback) =>
      channel.sagaShareFolderToUsers('F', ['ada', 'ben'], 'read', callback),
    ),
  ).toEqual({ errMsg: 'success', data: ['ben'] });
  // The new list is requested by a separate action that the callback does not wait for, so the
  // state is polled until the users are in.
  await vi.waitFor(() => expect(find()).toMatchObject({ users, asyncState: 'DONE' }));
});

test('a folder names everybody who is in it, also whom the live session tells of early or late', async () => {
  const { store, find } = startWith();
  const member = (userId: string): FolderMember => ({
    ...{ userId, displayName: userId, avatarUrl: '', isCreator: false },
    ...{ userType: 'normal', permission: 'write' },
  });
  const list = holdAnswers(api, 'listFolderUsers');
  const named = () => find()?.users?.map(({ userId }) => userId);
  // The users of the folder are not known yet. The news alone makes the workflow ask for the list,
  // and ada, who is in both, is named once.
  store.dispatch(trigger.sagaOnShareFolderToUser('F', member('ada')));
  await list.answer([member('me'), member('ada')]);
  expect(named()).toEqual(['me', 'ada']);

  store.dispatch(channel.sagaListFolderUsers('F'));
  store.dispatch(trigger.sagaOnShareFolderToUser('F', member('ben')));
  // This answer lacks ben, who was told of while it was on its way. The list is therefore asked
  // for again, and the second answer names all three.
  await list.answer([member('me'), member('ada')]);
  await list.answer([member('me'), member('ada'), member('ben')]);
  expect(named()).toEqual(['me', 'ada', 'ben']);
});
