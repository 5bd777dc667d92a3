import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, type Device, openBrowser, openDevice } from './device.ts';
import { Network } from './network.ts';
import { goToBoard } from './shared-board.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const kickOff = { id: 'be0H0jzoj2KLN2TEDK8RuR', name: 'Lighthouse kick-off' };

const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();
const scaleOf = (page: Page) => page.getByTestId('canvas_pagination_zoom').innerText();

/** On the board, with a network that can be cut. */
async function arrive(email: string): Promise<Device & { network: Network }> {
  const tablet = await openDevice('ipad');
  const network = await Network.of(tablet.context);
  await tablet.page.reload();
  await goToBoard(tablet, email, kickOff);
  return { ...tablet, network };
}

test('a presentation and its audience get over short breaks, whomever they befall', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  const jonas = await arrive('jonas@fieldnote.example');
  const [presenter, watcher, other] = [maya.page, ines.page, jonas.page];
  await other.getByRole('button', { name: 'Maya Lindqvist', exact: true }).waitFor();

  await press(presenter, 'Present');
  await press(watcher, 'Join');
  await press(other, 'Not now');
  await press(other, 'Got it');
  await presenter.getByText('1 of 2 watching').waitFor();

  for (const { network } of [maya, ines]) {
    await network.cut();
    await presenter.waitForTimeout(300);
    await network.restore();
    // By then everybody knows of it.
    await presenter.waitForTimeout(2000);
    await presenter.getByText('1 of 2 watching').waitFor();
    await watcher.getByText('Watching').waitFor();
    await press(presenter, 'Next frame');
    await expect
      .poll(async () => (await scaleOf(watcher)) === (await scaleOf(presenter)))
      .toBe(true);
  }
  expect(await other.getByRole('button', { name: 'Join', exact: true }).count()).toBe(0);
  expect([...maya.errors, ...ines.errors, ...jonas.errors]).toEqual([]);
});
