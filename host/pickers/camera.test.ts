/*
 * Checks that a second request for the camera is cancelled while the first still waits, without
 * asking the browser again.
 */
import { expect, test, vi } from 'vitest';
import { takePhoto } from './camera';
import { Cancelled } from './choose-files';

test('a camera that is slow to start is opened once, however often it is asked for', async () => {
  // Never settles, so the first call is still starting at the second.
  const getUserMedia = vi.fn(() => new Promise(() => {}));
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } });
  void takePhoto();
  await expect(takePhoto()).rejects.toThrow(Cancelled);
  expect(getUserMedia).toHaveBeenCalledTimes(1);
});
