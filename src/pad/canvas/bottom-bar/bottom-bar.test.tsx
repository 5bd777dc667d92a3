/*
 * Drives the bottom bar by the labels of its buttons and checks where they lead: through pages,
 * through the frames of a presentation, and up and down the zoom scale. `showBar` prepares board
 * `b` with pages A and B, of which A is open. Results are read from the store, from the actions
 * started or from the events emitted.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  EventBus,
  IdleBoard,
  mockPage,
  PageFrame,
  PageFrames,
} from '#core';
import { PadEventNames, type ZoomCommand } from '../../accessors';
import { atWork } from '../../testing/at-work';
import { BottomBar } from '.';

const { channel, quill, ui } = actions;

// `EventBus.default` is shared, so a spy left on it would reach into the next test.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const openBoard = (fields = {}) =>
  channel.setActiveBoard({ ...IdleBoard, boardId: 'b', source: 'local', ...fields });

/**
 * The actions in `more` come after the defaults, so they can build on the open board and its
 * pages.
 */
async function showBar(...more: AppAction[]) {
  const tablet = await atWork(
    openBoard(),
    quill.setPages(['A', 'B'].map((pageId) => ({ ...mockPage, boardId: 'b', pageId }))),
    quill.setActivePageId('A'),
    ...more,
  );
  tablet.draw(<BottomBar />);
  const { getState, dispatch } = tablet.store;
  return {
    ...tablet,
    tap: (name: string) => fireEvent.click(screen.getByRole('button', { name })),
    dispatch: (action: AppAction) => act(async () => void dispatch(action)),
    // Gives page and frame, such as `A a2`, or just `B` while no frame is chosen.
    place: () => `${getState().quill.activePageId} ${getState().quill.activeFrameId}`.trim(),
  };
}

test('after the last page comes a new one, where the user may draw', async () => {
  const { tap, place, started, dispatch } = await showBar();
  tap('Next page');
  expect(place()).toBe('B');
  tap('New page');
  expect(started.map(({ type }) => type)).toContain('SAGA_CREATE_PAGE');
  started.length = 0;
  // A deleted board can't be edited, so the button reads `Next page` again and, with nothing
  // behind B, starts nothing.
  await dispatch(openBoard({ isDeleted: true }));
  tap('Next page');
  expect(started).toEqual([]);
});

test('a presentation steps over frames that are to be skipped', async () => {
  // A leading `-` marks a frame to skip: `-a1` becomes the id `a1` with `skip` set.
  const frames = (ids: string) =>
    ids
      .split(' ')
      .map((id) => new PageFrame({ frameId: id.replace('-', ''), skip: id[0] === '-' }));
  const { tap, place } = await showBar(
    quill.setFrames([
      new PageFrames('A', frames('overview -a1 a2')),
      new PageFrames('B', frames('-overview b1 -b2')),
    ]),
    ui.setPresentationOn(true),
  );
  // The way leads over a1 to a2, then over the overview of B to b1. Behind b1 there is just the
  // skipped b2, so the third tap stays.
  const seen = ['Next frame', 'Next frame', 'Next frame', 'Previous frame'].map((name) => {
    tap(name);
    return place();
  });
  expect(seen).toEqual(['A a2', 'B b1', 'B b1', 'A a2']);
});

test('a presentation goes on behind a frame that somebody else deletes', async () => {
  const framesOf = (pageId: string, ids: string) =>
    new PageFrames(
      pageId,
      ids.split(' ').map((frameId) => new PageFrame({ frameId })),
    );
  const { tap, place, dispatch } = await showBar(
    quill.setFrames([framesOf('A', 'overview a1 a2 a3'), framesOf('B', 'overview')]),
    quill.setActiveFrameId('a2'),
    ui.setPresentationOn(true),
  );
  await dispatch(quill.deletePageFrame('a2', 'A'));
  await dispatch(quill.deletePageFrame('a1', 'A'));
  // The overview is all that is left of what stood before a2. The place behind it is index 1,
  // which a3 holds by now.
  tap('Next frame');
  expect(place()).toBe('A a3');
  await dispatch(quill.deletePageFrame('a3', 'A'));
  tap('Previous frame');
  expect(place()).toBe('A overview');
});

// Zooming in doubles the scale up to 3, so 1.6 ends there and not at 3.2.
test.each<[string, number, ZoomCommand]>([
  ['Zoom in', 1.2, { zoomScale: 2.4 }],
  ['Zoom in', 1.6, { zoomScale: 3 }],
  ['Zoom out', 0.15, { zoomScale: 0.1 }],
])('"%s" at a scale of %f', async (name, scale, command) => {
  const { tap } = await showBar(quill.setZoomScale(scale));
  const emit = vi.spyOn(EventBus.default, 'emit');
  tap(name);
  expect(emit).toHaveBeenCalledWith(PadEventNames.ZOOM_COMMAND_EVENT, command);
});

test('a quick second step goes on from where the first one leads', async () => {
  const { tap, dispatch } = await showBar(quill.setZoomScale(0.5));
  const emit = vi.spyOn(EventBus.default, 'emit');
  tap('Zoom in');
  // The first tap leads from 0.5 to 1, and 0.8 is a scale on the way there. The second counts from
  // 1 and asks for 2, not 1.6.
  await dispatch(quill.setZoomScale(0.8));
  tap('Zoom in');
  expect(emit).toHaveBeenLastCalledWith(PadEventNames.ZOOM_COMMAND_EVENT, { zoomScale: 2 });
});
