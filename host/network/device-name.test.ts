/*
 * Checks that a device's name reaches the guest list even where the browser replaces the
 * `User-Agent` header, so the name has to travel in the one that `withDeviceName` adds.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startService } from '../../service';
import { LiveClient } from '../../service/testing/live-client';
import { TestUser } from '../../service/testing/test-user';
import { withDeviceName } from './device-name';

test('others see what device somebody has, whatever the browser calls itself', async () => {
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(() => service.close());
  // Taken before the global is replaced below; looked up later, it would be `tablet`, and
  // `browser` would end up calling itself.
  const { fetch } = globalThis;
  const browser: typeof fetch = (input, init) => {
    const headers = new Headers(init?.headers);
    headers.set('User-Agent', 'Browser');
    return fetch(input, { ...init, headers });
  };
  // The name passes `tablet`, then this, then `browser`, which overwrites `User-Agent`.
  const send = withDeviceName(browser);
  const tablet: typeof fetch = (input, init) =>
    send(input, { ...init, headers: { ...init?.headers, 'User-Agent': 'plim/pad (ios)' } });
  vi.stubGlobal('fetch', tablet);
  onTestFinished(() => void vi.unstubAllGlobals());

  const client = await LiveClient.open(service, await TestUser.signIn(service, 'a@test.example'));
  const [self] = client.messages[0]?.getGuestEvent()?.getWelcome()?.getGuestsList() ?? [];
  expect(self?.getUserAgent()).toBe('plim/pad (ios)');
});
