/*
 * Checks the question about removing the old application against the running router: repeated and
 * simultaneous checks leave one alert, and confirming closes it only once the application can no
 * longer be opened.
 */
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import type { ModalAlertProps } from '../router';
import { installPhone, startPages } from '../testing/phone';

await installPhone();
await startPages();
const { router } = await import('../router');
const { useCheckOldAppInstalled } = await import('./version-alerts');

test('the old application is asked about once, until it is gone', async () => {
  const canOpen = vi.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const check = useCheckOldAppInstalled();
  const alerts = () => router.getState().open.filter(({ scene }) => scene.key === 'ModalAlert');
  // Both calls pass the first look at the open pages before either has its answer, so it is the
  // second look, after the wait, that keeps this at one alert.
  await Promise.all([check(), check()]);
  await check();
  expect(alerts()).toHaveLength(1);
  // Signing in forgets all open pages.
  router.reset('modal');
  await check();
  const [alert] = alerts();
  expect(alerts()).toHaveLength(1);

  const { okCallBack }: ModalAlertProps = alert?.props ?? {};
  await okCallBack?.();
  expect(alerts()).toHaveLength(1);
  canOpen.mockResolvedValue(false);
  await okCallBack?.();
  expect(alerts()).toHaveLength(0);

  globalThis.PHONE__IOS__ = false;
  canOpen.mockResolvedValue(true);
  await check();
  expect(alerts()).toHaveLength(0);
});
