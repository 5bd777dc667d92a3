import 'fake-indexeddb/auto';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { createAppStore, getApi, prodServerConfig, SmartChannelIds, setServerConfig } from '#core';
import { FileStore } from '../../../../host/files/file-store';
import { fileSystem } from '../../../../host/files/file-system';
import { fileTransfer } from '../../../../host/files/file-transfer';
import { offlineModule } from '../../../../host/offline';
import { BoardDatabase } from '../../../../host/offline/board-database';
import { installModules } from '../../../../host/testing';
import { type RunningService, startService } from '../../../../service';
import { cookieFetch } from '../../../../service/testing/cookie-fetch';
import { devTool } from '../../../../service/testing/dev-tool';
import { downloadBoardFile, openBoardFileOnDevice, uploadDeviceBoard } from './board-files';

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  vi.stubGlobal('fetch', cookieFetch());
  const email = 'maya@harbour.example';
  const files = await FileStore.open(email);
  installModules({
    FileSystem: fileSystem(files),
    FileTransfer: fileTransfer(files),
    OfflineModule: offlineModule(new BoardDatabase(email), files),
  });
  setServerConfig({ ...prodServerConfig, restBaseUrl: `${service.url}/v1` });
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  await getApi().authUser({ accessToken });
});
afterAll(() => service.close());
afterEach(() => void vi.restoreAllMocks());

test('a board goes from the service to the device and back, with its pages', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { boards } = await getApi('plim').listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS });
  const original = boards.find(({ pageCount = 0 }) => pageCount > 1);
  if (!original) throw new Error('None of the boards has several pages.');

  expect(await downloadBoardFile('/cache/board.plim', original.boardId)).toBe(true);
  const opened = await openBoardFileOnDevice(createAppStore(), '/cache/board.plim');
  expect(opened?.board).toMatchObject({
    source: 'local',
    boardName: original.boardName,
    pageCount: original.pageCount,
  });

  const { boardId } = await uploadDeviceBoard(opened?.board ?? original);
  const { boards: copies } = await getApi().getBoardByIds({ boardIds: [boardId] });
  expect(boardId).not.toBe(original.boardId);
  expect(copies).toMatchObject([
    { source: 'plim', boardName: original.boardName, pageCount: original.pageCount },
  ]);
});

test('what is no board opens nowhere, and a board that is not there uploads nothing', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await openBoardFileOnDevice(createAppStore(), '/cache/nothing')).toBeUndefined();
  const uploadBoard = vi.spyOn(getApi(), 'uploadBoard');
  await expect(uploadDeviceBoard({ boardId: 'gone' })).rejects.toThrow();
  expect(uploadBoard).not.toHaveBeenCalled();
});
