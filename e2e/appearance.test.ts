/*
 * Opens a tablet in Chinese and checks that a label changes its colour when the system turns dark,
 * without loading the page again.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser, openDevice } from './device.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('the tablet follows its device into the dark, and speaks Chinese on a Chinese one', async () => {
  const { page, errors } = await openDevice('ipad', '&lang=zh');
  const label = page.getByText('或使用以下账号');
  await page.getByRole('heading', { name: '登录或注册' }).waitFor();
  const colorOf = () => label.evaluate((element) => getComputedStyle(element).color);
  expect(await colorOf()).toBe('rgb(114, 114, 114)');
  await page.emulateMedia({ colorScheme: 'dark' });
  // Asked again until it matches, as the new colours may take a moment to arrive.
  await expect.poll(colorOf).toBe('rgb(170, 170, 170)');
  expect(errors).toEqual([]);
});
