/*
 * Draws the whole home page and plays taps against a faked clock, to check how the channels, their
 * menu and the boards get along while the channels slide away. The last test turns to channels
 * through the store and checks which of them the home lets stand. Buttons are found by the names
 * that a screen reader would give.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { createElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, SmartChannelIds, TeamRoles } from '#core';
import { installPhone, startPages, withState } from '../testing/phone';

await installPhone('android');
await startPages();
const { router } = await import('../router');
const { homePage } = await import('.');

afterEach(cleanup);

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
  // Even with no time to pass, this runs the timeouts that are due at once.
  pass(0);
  expect(isMenuOpen()).toBe(true);
  fireEvent.keyDown(document, { key: 'Escape' });
  // The menu opened and closed in the usual way first, which proves that the query below can find
  // one.
  expect(isMenuOpen()).toBe(false);

  press('Starred');
  // A slow device still shows them when it is told of the tap.
  act(() => {
    // Both steps share one act, so React hasn't drawn the closed state yet when the tap comes, and
    // the button is still there to be pressed.
    vi.advanceTimersByTime(CHOICE);
    press('Personal Space');
  });
  pass(0);
  expect(isMenuOpen()).toBe(false);
  // The channels are opened afresh; a menu left over from the late tap would appear now.
  press('Channels');
  pass(1000);
  expect(isMenuOpen()).toBe(false);
  vi.useRealTimers();
});

test('the channels stay for whoever goes on there, and a tap as they close opens no board', () => {
  router.replace('HomePage', {});
  // Date is faked as well as the timeouts, so that times compared by the clock move along with
  // them.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  const { draw } = withState(actions.channel.setBoards([]));
  draw(createElement(homePage.component as () => React.ReactNode));
  press('Channels');
  press('Starred');
  pass(CHOICE / 2);
  // A touch at 500 of the 1000 milliseconds, without a click. It is enough to call off the
  // closing.
  fireEvent.mouseDown(button('Personal Space'));
  fireEvent.mouseUp(button('Personal Space'));
  pass(2 * CHOICE);
  // getByRole throws when nothing matches, so this line alone checks that the channels are still
  // open after two more seconds.
  button('Close');

  // Another choice starts the wait again, and this time nothing interrupts it.
  press('Starred');
  pass(CHOICE);
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
  // With detail 1 the event resembles a click from a pointer; a bare fireEvent.click has 0, as a
  // press by keyboard does. Coming right as the channels close, it mustn't open them again.
  fireEvent.click(button('Channels'), { clientX: 10, clientY: 10, detail: 1 });
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
  vi.useRealTimers();
});

test('what has no row among the channels gives way to all boards', () => {
  const { channel, team } = actions;
  const folder = { channelId: 'F', name: 'Plans', type: 'folder' as const, visible: true };
  const { store, draw } = withState(channel.setBoards([]), channel.setChannels([folder], 'F'));
  draw(createElement(homePage.component as () => React.ReactNode));
  // Returns the channel that is active once the effects have run, which may differ from the one
  // asked for.
  const turnTo = (channelId: string) => {
    act(() => void store.dispatch(channel.setActiveChannelId(channelId)));
    return store.getState().channel.activeChannelId;
  };
  // What the core falls back on when folders couldn't be listed.
  expect(turnTo(SmartChannelIds.PRIVATE_BOARDS)).toBe(SmartChannelIds.ALL_BOARDS);
  expect(turnTo('F')).toBe('F');
  expect(turnTo(SmartChannelIds.SHARED_WITH_ME)).toBe(SmartChannelIds.SHARED_WITH_ME);
  // The channel stays at the one shared with the user while the team changes to a workspace. That
  // one has no row there, so all boards take over without a tap.
  act(() => {
    const work = { teamId: 'team.1', name: 'Work', iconUrl: '', isWorkspace: true };
    store.dispatch(team.setTeams([{ ...work, role: TeamRoles.EDITOR }]));
    store.dispatch(team.setActiveTeamId(work.teamId));
  });
  expect(store.getState().channel.activeChannelId).toBe(SmartChannelIds.ALL_BOARDS);
});
