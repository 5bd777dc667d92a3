/*
 * Sends feedback with a text and two pictures, and checks that the service accepts it. The counter
 * shows the first picture before anything is added, and the second after a board is chosen.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('a problem is told with a picture of the screen and one that the user adds', async () => {
  const device = await openDevice('ipad');
  const { page, errors } = device;
  await signInByMail(device, 'maya@harbour.example');
  await boardCalled(page, 'Summer in the north').waitFor();

  await page.getByRole('button', { name: 'Send feedback' }).click();
  const form = page.getByRole('dialog', { name: 'Send feedback' });
  await form.getByText('1/2').waitFor();
  await form.getByRole('textbox').fill('The star jumps when I turn the tablet.');
  await form.getByRole('button', { name: 'Picture or video' }).click();
  // The picture is looked for in any open dialog, not within `form`, which is found by its own
  // name.
  await page.getByRole('dialog').getByRole('button', { name: 'Spring meadow' }).click();
  await form.getByText('2/2').waitFor();
  await expectAccessible(page);

  // The wait begins before "Send" is pressed, so that a quick response isn't missed.
  const told = page.waitForResponse(/\/feedback\/pad/);
  await form.getByRole('button', { name: 'Send' }).click();
  await form.waitFor({ state: 'hidden' });
  expect((await told).ok()).toBe(true);
  expect(errors).toEqual([]);
});
