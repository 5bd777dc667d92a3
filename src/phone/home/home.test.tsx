import { act, fireEvent, screen } from '@testing-library/react';
import { createElement } from 'react';
import { expect, test, vi } from 'vitest';
import { actions } from '#core';
import { installPhone, startPages, withState } from '../testing/phone';

await installPhone('android');
await startPages();
const { router } = await import('../router');
const { homePage } = await import('.');

const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => fireEvent.click(button(name));
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));

/** From the tap on a channel until the channels slide away by themselves. */
const CHOICE = 1000;

test('a tap on the workspace as the channels close leaves no menu for the next time', () => {
  router.replace('HomePage', {});
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { draw } = withState(actions.channel.setBoards([]));
  draw(createElement(homePage.component as () => React.ReactNode));
  const isMenuOpen = () => screen.queryByRole('menu') !== null;

  press('Channels');
  press('Personal Space');
  pass(0);
  expect(isMenuOpen()).toBe(true);
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(isMenuOpen()).toBe(false);

  press('Starred');
  // A slow device still shows them when it is told of the tap.
  act(() => {
    vi.advanceTimersByTime(CHOICE);
    press('Personal Space');
  });
  pass(0);
  expect(isMenuOpen()).toBe(false);
  press('Channels');
  pass(1000);
  expect(isMenuOpen()).toBe(false);
  vi.useRealTimers();
});
