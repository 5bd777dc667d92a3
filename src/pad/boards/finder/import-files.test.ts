/*
 * Checks that a second importFiles call, made while the first still waits for the dialog to go,
 * sends nothing, because the first has already cleared importModalVisible.
 */
import { expect, test, vi } from 'vitest';
import { actions, createAppStore, delay, MockNetDrive, NetDrive } from '#core';
import { importFiles } from './import-files';

test('files that are sent twice before the dialog has gone come once', async () => {
  const store = createAppStore();
  store.dispatch(actions.ui.setImportModalVisible(true));
  const api = new MockNetDrive([], { provider: 'mock' });
  const file = new NetDrive.RFile({
    api,
    id: 'a',
    name: 'a.png',
    contentType: 'image/png',
    size: 1,
  });
  const onDownload = vi.fn();
  importFiles(store, [file], onDownload);
  importFiles(store, [file], onDownload);
  // Longer than the 300 ms that importFiles waits.
  await delay(350);
  expect(onDownload).toHaveBeenCalledTimes(1);
});
