/*
 * Draws both side panels together with `SidePanelWork` and checks which of them opens, how wide it
 * is and what makes it close. The tests change the store, emit events or press controls, then let
 * a fake clock run on before they read the widths or the screen. `openPanels` sets all this up and
 * must come first in each test, since it also starts that clock.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  actions,
  annotationType,
  EventBus,
  IdleBoard,
  type SidePanelModes,
  SidePanelPositions,
  StickerAnnotation,
} from '#core';
import { Guest } from '#protocol';
import { installModules } from '../../../../host/testing';
import { PadEventNames } from '../../accessors';
import { atWork } from '../../testing/at-work';
import { listPages } from '../testing/open-canvas';
import { SidePanel, SidePanelWork } from '.';
import { installList } from './testing';

const { channel, ui } = actions;

// The panels are taken down while the fake clock is still in place, so timers that they clear on
// leaving belong to the clock that started them.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

async function openPanels() {
  const setAnnotationViewState = vi.fn();
  installModules({
    CanvasModule: { setAnnotationViewState, onExternalUIAction() {}, onSetAnnotationFilter() {} },
  });
  const { store, draw } = await atWork(ui.setPaginationPosition('bottomLeft'));
  // Started after `atWork` has been awaited, because a timer awaited there would never run out on
  // a clock that nobody advances. The panels are drawn afterwards, so their timers are fake ones.
  vi.useFakeTimers();
  const { container } = draw(
    <>
      <SidePanelWork />
      <SidePanel position={SidePanelPositions.LEFT} />
      <SidePanel position={SidePanelPositions.RIGHT} />
    </>,
  );
  // Moves the clock on by a second inside `act`, so that timers fire and the state they set is
  // drawn. Without it the widths could be read halfway through a change.
  const settle = () => act(async () => void vi.advanceTimersByTime(1000));
  await settle();
  return {
    store,
    setAnnotationViewState,
    settle,
    // The mode is set before the panel becomes visible, and both in one `act`, so that it does not
    // open with the former mode.
    async open(mode: SidePanelModes) {
      act(() => {
        store.dispatch(ui.setSidePanelMode(mode));
        store.dispatch(ui.setSidePanelVisible(true));
      });
      await settle();
    },
    // Gives the left panel, then the right. This holds as long as `SidePanelWork`, which is drawn
    // before them, adds no element of its own to the container.
    widths: () =>
      [...container.children].slice(0, 2).map((panel) => (panel as HTMLElement).style.width),
  };
}

test('what belongs to the pages opens beside their control, comments always on the right', async () => {
  const { open, widths, store, setAnnotationViewState } = await openPanels();
  await open('pages');
  // The pagination was put at the bottom left, so the pages open on the left. Comments take the
  // right whatever that setting is.
  expect(widths()).toEqual(['320px', '0px']);
  await open('comments');
  expect(widths()).toEqual(['0px', '320px']);
  expect(store.getState().ui.sidePanelPosition).toBe('right');
  expect(setAnnotationViewState).toHaveBeenLastCalledWith(true, false);
});

test('a panel closes for another board, and that of a tool when another tool is taken up', async () => {
  const { open, widths, store, settle } = await openPanels();
  const touchToolbar = async () => {
    act(() => EventBus.default.emit(PadEventNames.TOOLBAR_TOUCH_START));
    await settle();
  };
  await open('pages');
  await touchToolbar();
  // The pages do not belong to a tool, so the same touch that closes the stickers further down
  // leaves them open.
  expect(widths()).toEqual(['320px', '0px']);
  act(() => {
    store.dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'next' }));
  });
  await settle();
  expect(widths()).toEqual(['0px', '0px']);
  await open('stickers');
  await touchToolbar();
  expect(widths()).toEqual(['0px', '0px']);
});

test('a panel in the whole window makes room when its user begins to follow somebody', async () => {
  const { open, widths, store, settle } = await openPanels();
  // Installed before the pages are opened, so it is there when their list is first drawn.
  installList();
  act(() => {
    store.dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'own', isOwner: true }));
  });
  await open('pages');
  const press = async (role: string, name: string) => {
    fireEvent.click(screen.getByRole(role, { name }));
    await settle();
  };
  await press('button', 'Show in the whole window');
  await press('button', 'Pages');
  await press('menuitem', 'Delete pages');
  // `getByText` throws when it finds nothing, so this line is a check in itself: choosing has
  // begun.
  screen.getByText('Choose pages');
  expect(widths()).toEqual(['100%', '0px']);
  act(() => {
    // The colleague is made known as a guest before being followed by id.
    store.dispatch(actions.team.setGuests([new Guest().setGuestId('colleague')], 'me'));
    store.dispatch(actions.team.setFollowedGuestId('colleague'));
  });
  await settle();
  expect(widths()).toEqual(['320px', '0px']);
  // Beside the canvas there is no room to choose several.
  expect(screen.queryByText('Choose pages')).toBeNull();
});

test('a panel that cannot be drawn can be closed, and is tried again when it opens', async () => {
  const { open, store, settle, setAnnotationViewState } = await openPanels();
  // Keeps the expected error out of the output and records it for the check below.
  const report = vi.spyOn(console, 'error').mockImplementation(() => {});
  const list = (updateAt: Date) =>
    act(() => {
      const sticker = new StickerAnnotation({ id: '1', pageId: 'A', message: '👍', updateAt });
      store.dispatch(actions.annotation.setAnnotations(annotationType.Sticker, [sticker]));
    });
  act(() => {
    store.dispatch(listPages('A'));
    store.dispatch(ui.setAttachmentsLoaded(true));
  });
  // An invalid date makes the panel fail while it is drawn.
  list(new Date(Number.NaN));
  await open('stickers');
  expect(String(report.mock.calls)).toContain('could not be drawn');
  expect(screen.getByRole('heading').textContent).toBe('Couldn’t show this');
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await settle();
  expect(setAnnotationViewState).toHaveBeenLastCalledWith(false, false);

  // The same sticker with a valid date can be drawn. The heading appears only if opening the panel
  // drops the earlier failure and tries again.
  list(new Date());
  await open('stickers');
  screen.getByRole('heading', { name: 'Stickers' });
});
