/*
 * Checks that work on boards reaches the place it belongs to, the service or the device, even when
 * the user is in the other one or goes there meanwhile. The tests start a workflow through the
 * store, then look at which API was called or at what the store holds. The registered APIs and the
 * folder source outlive a single store, so a hook puts them back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  addLocalOrDriveApi,
  getApi,
  removeLocalOrDriveApi,
  setFolderSource,
} from '../../api/current-api';
import { UpdateHandler } from '../../live/update-handler';
import { SmartChannels } from '../../model/channels/smart-channels';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { holdAnswers } from '../../testing/hold-answers';
import { outcomeOf, startStore } from '../testing';

const { channel, source } = actions;

afterEach(() => {
  removeLocalOrDriveApi('local');
  setFolderSource('plim');
  vi.restoreAllMocks();
});

test('a board of the service that a link opened over the device is deleted on the service', async () => {
  const nothing = async () => ({ boards: [], folders: [], pages: [] });
  const device = { listFolders: nothing, listBoards: nothing, deleteBoards: vi.fn(nothing) };
  addLocalOrDriveApi('local', device as never);
  const deleteBoards = vi.spyOn(getApi('plim'), 'deleteBoards').mockResolvedValue({} as never);
  const store = startStore();
  new UpdateHandler().setup({ store });
  store.dispatch(source.setSource('local'));
  // The source of the board differs from the source of the store, so the deletion has to go by the
  // board.
  const linked = makeBoard('linked', { source: 'plim', isOwner: true });
  store.dispatch(channel.setActiveBoard(linked));
  const outcome = outcomeOf(store, (callback) =>
    channel.sagaDeleteBoards(SmartChannels.PRIVATE_BOARDS, [linked], callback),
  );
  expect(await outcome).toMatchObject({ errMsg: 'success' });
  expect(deleteBoards).toHaveBeenCalledOnce();
  expect(device.deleteBoards).not.toHaveBeenCalled();
});

test('a trash is emptied on the service though its user goes on to the device meanwhile', async () => {
  const device = { deleteBoards: vi.fn() };
  addLocalOrDriveApi('local', device as never);
  const deleteBoards = vi.spyOn(getApi('plim'), 'deleteBoards').mockResolvedValue({} as never);
  // Holding the list back leaves the emptying under way while the folder source changes below.
  const listing = holdAnswers(getApi('plim'), 'listBoards');
  const trashed = makeBoard('b', { source: 'plim', isDeleted: true });
  const outcome = outcomeOf(startStore(), (callback) =>
    channel.sagaDeleteBoards(SmartChannels.DELETED_BOARDS, [trashed], callback),
  );
  setFolderSource('local');
  await listing.answer({ boards: [trashed] });
  expect(await outcome).toMatchObject({ errMsg: 'success' });
  expect(deleteBoards).toHaveBeenCalledOnce();
  expect(device.deleteBoards).not.toHaveBeenCalled();
});

test.each([false, true])(
  'a late list of stars changes none of another place',
  async (isCatchUp) => {
    const listing = holdAnswers(getApi(), 'listBoards');
    const store = startStore(source.setSource('plim'));
    store.dispatch(channel.sagaLoadStarredBoards(isCatchUp));
    store.dispatch(source.setSource('local'));
    store.dispatch(channel.setBoards([makeBoard('d', { isStarred: true, source: 'local' })]));
    await listing.answer({ boards: [makeBoard('c', { isStarred: true })] });
    // Matching an array compares its length too: a second board, or a board without its star,
    // would fail here.
    expect(store.getState().channel.boards).toMatchObject([{ isStarred: true }]);
  },
);
