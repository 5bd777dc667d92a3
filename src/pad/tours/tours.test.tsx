/*
 * Renders TipsProvider with chosen steps and follows the tours through their dialogs, buttons and
 * stored flags. The indexes given to MakeTip decide which cards can come, the home state in the
 * store decides which tour is due, and events on the shared bus call for, hide or reset tours.
 * What a test expects of the device is put into the stored map before it draws.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { actions, EventBus } from '#core';
import { PadEventNames } from '../accessors';
import { atWork } from '../testing/at-work';
import { stored } from '../testing/tablet';
import { MakeTip, TipsProvider, TipTypes } from '.';

const { ui } = actions;
const KEY = 'app_tip_read';

// Flags left by an earlier test would mark its tours as read and keep their cards away.
beforeEach(() => stored.open.clear());
afterEach(cleanup);

/** A home on which there is something to tell of for these steps only. */
async function openHome(steps: readonly number[], read: Readonly<Record<string, unknown>> = {}) {
  // This has to come before the draw, as the provider reads the flags only once, when it mounts.
  stored.open.set(KEY, JSON.stringify(read));
  const work = await atWork(ui.setHomeVisible(true));
  work.draw(
    <TipsProvider>
      {steps.map((index) => (
        <MakeTip
          key={index}
          type={TipTypes.BROWSER}
          index={index}
          tipStyleGetter={(show) => show({ tipStyle: { top: 0 } })}
        />
      ))}
    </TipsProvider>,
  );
  return work;
}

const press = (name: string) =>
  act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const card = (name: string) => screen.findByRole('dialog', { name });
const title = async (name: string) => screen.findByRole('heading', { name });
const flags = () => JSON.parse(stored.open.get(KEY) ?? '{}');

test('a new user is led through what is on the screen, once', async () => {
  await openHome([0, 1, 6]);
  await card('Welcome,');
  await press('Show me');
  await card('Start here');
  // Nothing of what the steps between tell of is there.
  await press('Next');
  await card('Make it yours');
  await press('Get started');
  expect(screen.queryByRole('dialog')).toBeNull();
  // The code that marks a tour does not wait for the write, hence waitFor. The additional flag is
  // set because a user whose tour is still unread on arrival is not asked its question.
  await waitFor(() =>
    expect(flags()).toMatchObject({ 'tip-browser': true, 'tip-browser-additional': true }),
  );
  // A reset forgets the flags in memory only and puts the step back to 0, so the first card
  // returns although the device still has the tour as read.
  act(() => void EventBus.default.emit(PadEventNames.RESET_TIP));
  await card('Welcome,');
});

test('in a narrow window the last card that comes ends the tour, and only those are counted', async () => {
  await openHome([0, 1, 5]);
  await card('Welcome,');
  await press('Show me');
  await card('Start here');
  // Three steps are registered, yet index 1 is the first of two: the welcome card is not counted,
  // nor are the absent indexes 2 to 4.
  expect(screen.queryByText('1 of 2')).not.toBeNull();
  await press('Next');
  await card('Grid or list?');
  // The last card that comes takes this text from the tour's maxStep, not from its own index 5.
  await press('Get started');
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('without a place for its card a tour keeps no touches from anything', async () => {
  // With both canvas flags read, neither that tour nor its question comes up after home is left.
  // The presentation tour is then the chosen one, though no step is registered for it.
  const { store } = await openHome([0], { 'tip-canvas': true, 'tip-canvas-additional': true });
  await card('Welcome,');
  await act(async () => {
    store.dispatch(ui.setHomeVisible(false));
    EventBus.default.emit(PadEventNames.SHOW_TIP, { type: TipTypes.PRESENTATION });
  });
  expect(document.body.textContent).toBe('');
});

test('a card that was measured in a wider window stays in sight', async () => {
  const { draw } = await atWork(ui.setHomeVisible(true));
  draw(
    <TipsProvider>
      <MakeTip
        type={TipTypes.BROWSER}
        index={0}
        tipStyleGetter={(show) => show({ tipStyle: { top: 0, right: 5000 } })}
      />
    </TipsProvider>,
  );
  const { right } = getComputedStyle(await card('Welcome,'));
  expect(Number.parseFloat(right)).toBeLessThan(window.innerWidth);
});

test('how to join a presentation is told until that is over, and later again', async () => {
  const { store, draw } = await atWork(ui.setHomeVisible(false));
  const show = { tipStyle: { top: 0 } };
  draw(
    <TipsProvider>
      <MakeTip type={TipTypes.PRESENTATION} index={0} tipStyleGetter={(tell) => tell(show)} />
    </TipsProvider>,
  );
  const type = TipTypes.PRESENTATION;
  // Hiding only ends the listening and marks nothing as read, so the second call has to bring the
  // card again.
  for (const _time of ['first', 'second']) {
    await act(async () => void EventBus.default.emit(PadEventNames.SHOW_TIP, { type }));
    await card('You can still join');
    await act(async () => void EventBus.default.emit(PadEventNames.HIDE_TIP, { type }));
    expect(screen.queryByRole('dialog')).toBeNull();
  }
  expect(store.getState().ui.homeVisible).toBe(false);
});

test('who knows the tours from before is asked once for each place', async () => {
  const { store } = await openHome([], { 'tip-browser': true, 'tip-canvas': true });
  await title('Grid or list?');
  const go = (isHome: boolean) =>
    act(async () => {
      store.dispatch(ui.setHomeVisible(isHome));
      await new Promise((resolve) => setTimeout(resolve, 600));
    });
  await go(false);
  await title('Which pens do you like?');
  await go(true);
  // Leaving home marked both questions as answered, though no button was pressed. The canvas one
  // still opened then, because whether it is due is settled before the marking.
  expect(screen.queryByRole('heading')).toBeNull();
  expect(flags()).toMatchObject({
    'tip-browser-additional': true,
    'tip-canvas-additional': true,
  });
});
