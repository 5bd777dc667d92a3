import { act, cleanup } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, EventBus, IdleBoard, type SidePanelModes, SidePanelPositions } from '#core';
import { installModules } from '../../../../host/testing';
import { PadEventNames } from '../../accessors';
import { atWork } from '../../testing/at-work';
import { SidePanel, SidePanelWork } from '.';

const { channel, ui } = actions;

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
  vi.useFakeTimers();
  const { container } = draw(
    <>
      <SidePanelWork />
      <SidePanel position={SidePanelPositions.LEFT} />
      <SidePanel position={SidePanelPositions.RIGHT} />
    </>,
  );
  const settle = () => act(async () => void vi.advanceTimersByTime(1000));
  await settle();
  return {
    store,
    setAnnotationViewState,
    settle,
    async open(mode: SidePanelModes) {
      act(() => {
        store.dispatch(ui.setSidePanelMode(mode));
        store.dispatch(ui.setSidePanelVisible(true));
      });
      await settle();
    },
    widths: () =>
      [...container.children].slice(0, 2).map((panel) => (panel as HTMLElement).style.width),
  };
}

test('what belongs to the pages opens beside their control, comments always on the right', async () => {
  const { open, widths, store, setAnnotationViewState } = await openPanels();
  await open('pages');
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
