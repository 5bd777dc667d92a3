/*
 * Starts the same tablet three times, for maya, for sam and for maya again, to follow two photos
 * from being picked to being deleted. Each start builds its own store but opens the same named
 * file store, so whatever a later start knows must come from storage. The watcher under test turns
 * stored photos into delayed tasks, which `waiting` reads back as text. The last part releases the
 * photos and checks when their files disappear.
 */
import 'fake-indexeddb/auto';
import { Blob as StorableBlob } from 'node:buffer';
import { cleanup } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, createCanvasUtils, getApi, mockUser, NetStatuses } from '#core';
import { FileBlob } from '#native/device/file-blob';
import { FileStore } from '../../../host/files/file-store';
import { fileSystem } from '../../../host/files/file-system';
import { installModules } from '../../../host/testing';
import { useCreateCanvasWithOption } from '../boards/create/create-canvas';
import { findPhotos, releasePhotos } from '../boards/files/photos-for-board';
import { atWork } from '../testing/at-work';
import { useWaitingPhotosWatcher } from './waiting-photos';

afterEach(cleanup);

const signIn = (userId: string) =>
  actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userId } });

/** Starts the tablet, which has nothing but what it has stored. */
async function start(userId: string) {
  const files = await FileStore.open('tablet');
  installModules({ FileSystem: fileSystem(files) });
  const tablet = await atWork(signIn(userId), actions.ui.setNetStatus(NetStatuses.Valid));
  tablet.use(useWaitingPhotosWatcher);
  // A blob that isn't a `FileBlob` gives `undefined` here, so the expected names also prove that
  // the photos are backed by files.
  const waiting = async () => {
    const tasks = tablet.store.getState().channel.delayedTasks.get('new') ?? [];
    const blobs = tasks.flatMap(({ images }) => images.map(({ blob }) => blob));
    return Promise.all(blobs.map((blob) => (blob instanceof FileBlob ? blob.text() : undefined)));
  };
  return { ...tablet, files, waiting };
}

test('photos of a new canvas that was not opened are kept for its maker until they lie on it', async () => {
  vi.spyOn(getApi(), 'updateCreateCanvasOption').mockResolvedValue();
  const first = await start('maya');
  const photos = await Promise.all(
    ['pier', 'boat'].map(async (name) => {
      // Each file contains its own name, so the texts read back tell which photo is which, and in
      // what order.
      const path = `${first.files.cacheDirectory}/picked/${name}`;
      await first.files.write(path, new StorableBlob([name]) as Blob);
      return { id: name, name, contentType: 'image/png', blob: await FileBlob.open(path) };
    }),
  );
  // The board is created under the id 'new', the key by which `waiting` looks for its tasks.
  first.work.outcome = { errMsg: 'success', data: { boardId: 'new' } };
  const [device] = createCanvasUtils.staticOptions.importFile;
  first.use(useCreateCanvasWithOption)(device.makeImported(photos));
  for (const action of first.started) {
    if (action.type === 'SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK') action.cb();
  }
  await vi.waitFor(async () => expect(await first.waiting()).toEqual(['pier', 'boat']));
  const kept = () => first.files.list(`${first.files.documentsDirectory}/photos-for-boards`);
  await vi.waitFor(() => expect(kept()).toHaveLength(2));

  cleanup();
  const other = await start('sam');
  // An empty result would pass at once, so the lookup for sam is awaited before it is checked.
  await findPhotos('sam');
  expect(await other.waiting()).toEqual([]);
  cleanup();
  const again = await start('maya');
  await vi.waitFor(async () => expect(await again.waiting()).toEqual(['pier', 'boat']));

  const restored = (await findPhotos('maya')).get('new') ?? [];
  // Only `setTimeout` is faked, so that whatever else the awaited storage calls are scheduled with
  // keeps running.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  releasePhotos('maya', 'new', restored);
  // The canvas may still be reading these very files, unlike those that were picked.
  vi.advanceTimersByTime(5000);
  await findPhotos('maya');
  expect(kept()).toHaveLength(2);
  releasePhotos('maya', 'new', photos);
  vi.advanceTimersByTime(4000);
  vi.useRealTimers();
  expect(await findPhotos('maya')).toEqual(new Map());
  // A store opened afresh is asked, so the answer comes from what is stored.
  expect((await FileStore.open('tablet')).list(again.files.documentsDirectory)).toEqual([
    'photos-for-boards',
  ]);
});
