/*
 * Checks whom `ApiDispatcher` asks, with sources that answer with their own name. Each test starts
 * with the folder in `google`, the board `open` in `local` and a `fetch` that answers `{}`, then
 * changes the sources or the mode and looks at who answers.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { EventBus, EventNames } from '../../base/events/event-bus';
import { prodServerConfig } from '../../base/server/server-config';
import type { BoardSource } from '../../model/boards/sources';
import { PlimApi } from '../plim-api';
import type { LocalOrDriveApi } from '../sources/board-source';
import { ApiDispatcher } from './api-dispatcher';

/** A source whose operations say whom they were called on. */
const source = (name: string) =>
  new Proxy({} as LocalOrDriveApi, {
    // Whatever name is read gives a function, `close` included. Only `getBoardFrames` is left
    // undefined outside `local`, to stand for an operation that a source lacks.
    get: (_, operation) =>
      operation === 'getBoardFrames' && name !== 'local' ? undefined : async () => name,
  });

let dispatcher: ApiDispatcher;
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.stubGlobal('fetch', async () => new Response('{}'));
  dispatcher = new ApiDispatcher(new PlimApi(prodServerConfig, {}, {}));
  for (const name of ['local', 'google'] satisfies BoardSource[]) {
    dispatcher.addLocalOrDriveApi(name, source(name));
  }
  dispatcher.folderSource = 'google';
  dispatcher.boardSource = 'local';
  dispatcher.activeBoardId = 'open';
});

test('operations go to the source of the folder, of the open board, or to the service', async () => {
  expect(await dispatcher.createFolder({ folderName: 'A' })).toBe('google');
  expect(await dispatcher.createPage({ boardId: 'open' })).toBe('local');
  expect(await dispatcher.setBoardName({ boardId: 'open', boardName: 'A' })).toBe('local');
  // `other` is not the active board, so the folder's source is asked, while `setBoardName` on
  // `open` went to the board's source.
  expect(await dispatcher.unstarBoards({ boardIds: ['other'] })).toBe('google');
  expect(await dispatcher.listTeams()).toEqual({ teams: [] });
  // Empty without any request, because the folder in view is not the service's.
  expect(await dispatcher.listUserBoardRecords()).toEqual([]);

  dispatcher.boardSource = 'google';
  await expect(dispatcher.getBoardFrames({ boardId: 'open' })).rejects.toThrow('getBoardFrames');
});

test('the device answers for a drive that is not set up, and must be there itself', async () => {
  dispatcher.folderSource = 'box';
  // No `box` was added, so `local` steps in. Once `local` is removed, even `google`, which is
  // still there, can't be reached.
  expect(await dispatcher.leaveFolder({ folderId: 'f' })).toBe('local');
  dispatcher.removeLocalOrDriveApi('local');
  dispatcher.folderSource = 'google';
  await expect(dispatcher.leaveFolder({ folderId: 'f' })).rejects.toThrow('Init localApi first!');
});

test('offline, only ping still reaches the service', async () => {
  dispatcher.isOfflineMode = true;
  // The rejection is a plain string and not an `Error`, hence `toBe` in place of `toThrow`.
  await expect(dispatcher.getBoardByIds({ boardIds: ['b'] })).rejects.toBe('Offline Failed');
  expect(await dispatcher.me()).toMatchObject({ user: { userType: 'offline' } });
  expect((await dispatcher.listTeams()).teams).toMatchObject([{ teamId: 'plim.offline' }]);
  expect(await dispatcher.ping()).toEqual({});
  expect(dispatcher.withOptions({ requestTimeout: 5000 })).toBe(dispatcher.offlineApi);
});

test('the data center is asked in the place of every source but the device', async () => {
  const answer = { folders: [{ channelId: 'f', name: '', type: 'folder', visible: false }] };
  const listener = vi.fn((_source, _argument, resolve) => resolve(answer));
  EventBus.default.addListener(EventNames.LIST_FOLDERS, listener);

  dispatcher.isDataCenterOn = true;
  expect(await dispatcher.listFolders({ teamId: 't' })).toEqual(answer);
  expect(listener).toHaveBeenCalledWith(
    'google',
    { teamId: 't' },
    expect.any(Function),
    expect.any(Function),
  );

  // `listBoards` has an event too, but with the device as its source the data center is passed
  // over even while it is on.
  dispatcher.folderSource = 'local';
  expect(await dispatcher.listBoards({ channelId: 'c' })).toBe('local');
  // The bus is shared, so a listener left on it would answer later requests as well.
  EventBus.default.removeListener(EventNames.LIST_FOLDERS, listener);

  dispatcher.isDataCenterOn = false;
  dispatcher.addLocalOrDriveApi('local', {
    ...source('local'),
    listFolders: async () => answer,
  } as LocalOrDriveApi);
  // The one folder has `visible: false`. It came through while the data center was on and is
  // filtered out now.
  expect(await dispatcher.listFolders()).toEqual({ folders: [] });
});
