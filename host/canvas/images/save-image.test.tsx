/*
 * Checks what saveImage reports when the service answers with an error, and that repeated taps ask
 * the network only once.
 */
import { DeviceEventEmitter } from 'react-native';
import { expect, test, vi } from 'vitest';
import { saveImage } from './save-image';

test('a picture that has gone from the service is not said to be saved', async () => {
  // Listens before saving starts, so that the result can't be missed.
  const result = new Promise((resolve) => {
    DeviceEventEmitter.addListener('saveImageResult', resolve);
  });
  vi.stubGlobal('fetch', async () => new Response('Not found.', { status: 404 }));
  await saveImage('http://service.example/pictures/old');
  vi.unstubAllGlobals();
  expect(await result).toBe('error');
});

test('a picture is saved once, however often that is tapped meanwhile', async () => {
  const fetch = vi.fn(async () => new Response('Not found.', { status: 404 }));
  vi.stubGlobal('fetch', fetch);
  const uri = 'http://service.example/pictures/new';
  const first = saveImage(uri);
  // Returns at once, as the address is still under way.
  await saveImage(uri);
  await first;
  // The first call is over, but its address is kept for another 400 ms, after a failure too, so
  // this one is ignored as well.
  await saveImage(uri);
  vi.unstubAllGlobals();
  expect(fetch).toHaveBeenCalledOnce();
});
