/*
 * Checks menus on two levels. The table calls the placement arithmetic directly with plain
 * rectangles, so it needs no rendering; the other tests render a menu and follow it through
 * opening, choosing and closing. Most closings are awaited, because the menu may leave the screen
 * later than the event that closes it.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions } from '#core';
import { Button } from '../press';
import { renderInKit } from '../testing';
import { Dropdown, DropdownItem, type DropdownPosition } from '.';
import { placePanel } from './placement';

afterEach(cleanup);

const window = { width: 1000, height: 800 };
const trigger = (x: number, y: number) => ({ x, y, width: 100, height: 40 });

// Each row gives the position, the trigger, the panel's size and the expected corner. At the right
// edge, starting at 890 would reach 90 beyond the window, so the panel ends with its trigger
// instead: 890 + 100 - 200 = 790. In the tie, below starts at 424 and above at -24, both 24 too
// far; the first try wins and is pushed up to 800 - 400 = 400.
test.each<[string, DropdownPosition, ReturnType<typeof trigger>, [number, number], object]>([
  ['below, extending right', 'bottom-right', trigger(100, 100), [200, 300], { x: 100, y: 144 }],
  ['below, extending left', 'bottom-left', trigger(500, 100), [200, 300], { x: 400, y: 144 }],
  [
    'turned round at the right edge',
    'bottom-right',
    trigger(890, 100),
    [200, 300],
    { x: 790, y: 144 },
  ],
  [
    'above when there is no room below',
    'bottom',
    trigger(500, 700),
    [200, 300],
    { x: 450, y: 396 },
  ],
  ['below when both overflow alike', 'bottom', trigger(500, 380), [200, 400], { x: 450, y: 400 }],
  ['beside, extending upwards', 'right-top', trigger(100, 500), [200, 300], { x: 200, y: 236 }],
  [
    'from the edge when wider than the window',
    'bottom',
    trigger(500, 0),
    [1200, 300],
    { x: 0, y: 44 },
  ],
])('a menu opens %s', (_, position, at, [width, height], place) => {
  expect(placePanel(position, { x: 0, y: 4 }, at, { width, height }, window)).toEqual(place);
});

test('the menu opens when its trigger agrees, and closes when an item says so', async () => {
  const menu = (agrees: boolean) => (
    <Dropdown position="bottom" trigger={<Button text="Sort" onPress={() => agrees} />}>
      {agrees && (
        <>
          <DropdownItem textLabel="stays" onPress={() => false} />
          <DropdownItem textLabel="closes" onPress={() => true} />
        </>
      )}
    </Dropdown>
  );
  const { rerender } = await renderInKit(menu(false));
  const press = (name: string) => fireEvent.click(screen.getByText(name));
  press('Sort');
  // Absence right after the click would prove little, since the menu opens from a measuring
  // callback. The wait gives it time to appear.
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(screen.queryByRole('menu')).toBeNull();

  rerender(menu(true));
  press('Sort');
  await screen.findByRole('menu');
  press('stays');
  expect(screen.queryByRole('menu')).not.toBeNull();
  press('closes');
  await waitFor(() => expect(screen.queryByRole('menu')).toBeNull());
});

test('a menu that nobody could open any more closes', async () => {
  const menu = (disabled: boolean) => (
    <Dropdown position="bottom" disabled={disabled} trigger={<Button text="Sort" />}>
      <DropdownItem textLabel="by name" />
    </Dropdown>
  );
  const { rerender } = await renderInKit(menu(false));
  fireEvent.click(screen.getByText('Sort'));
  await screen.findByRole('menu');
  rerender(menu(true));
  await waitFor(() => expect(screen.queryByRole('menu')).toBeNull());
  rerender(menu(false));
  // Disabling forgets where the menu was open, so enabling the trigger again doesn't bring it
  // back.
  expect(screen.queryByRole('menu')).toBeNull();
});

/**
 * Takes no `onRequestClose` and passes none on, so the row inside can close the menu through
 * context alone.
 */
const Entry = ({ onChoose }: { onChoose: () => void }) => (
  <DropdownItem textLabel="choose" onChoose={onChoose} />
);

test('what is chosen closes the menu first, however deep it stands in it', async () => {
  const happened: string[] = [];
  // Opened by its layout, without a press. The owner's callback only records the call, which makes
  // the order of closing and choosing visible.
  await renderInKit(
    <Dropdown
      position="bottom"
      triggerLayout={trigger(0, 0)}
      cleanTriggerLayout={() => happened.push('closed')}
    >
      <Entry onChoose={() => happened.push('chosen')} />
    </Dropdown>,
  );
  fireEvent.click(await screen.findByText('choose'));
  expect(happened).toEqual(['closed', 'chosen']);
});

test('a menu closes when the tablet is turned, which moves what it belongs to', async () => {
  const { store } = await renderInKit(
    <Dropdown position="bottom" trigger={<Button text="More" onPress={() => true} />}>
      <DropdownItem textLabel="Delete" />
    </Dropdown>,
    actions.ui.setWindowSize(1024, 768),
  );
  fireEvent.click(screen.getByText('More'));
  await screen.findByRole('menu');
  // The width has to differ, as the panel watches that and not the height.
  act(() => void store.dispatch(actions.ui.setWindowSize(768, 1024)));
  await waitFor(() => expect(screen.queryByRole('menu')).toBeNull());
});
