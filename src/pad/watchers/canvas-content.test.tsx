/*
 * Runs the canvas watcher against a store and a fake native canvas module, and checks which calls
 * reach that module. Each test fills the store, draws Watcher, dispatches a change and then reads
 * the calls of a mock. Timers are faked where the watcher waits, which it does after a change of
 * background and while somebody is writing.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  actions,
  type BoardInfo,
  EventBus,
  IdleBoard,
  mockPage,
  PageFrame,
  PageFrames,
} from '#core';
import { CanvasLayer, LayerInfo } from '#protocol';
import { installModules } from '../../../host/testing';
import { PadEventNames } from '../accessors';
import { atWork } from '../testing/at-work';
import { useCanvasReadyWatcher } from './canvas-content';

function Watcher(): null {
  useCanvasReadyWatcher();
  return null;
}

test('the pictures of frames follow what lies behind the page, once that is chosen', async () => {
  const onRequestFramesThumbnail = vi.fn();
  // The watcher calls these as well. They do nothing here, so that only the requests for pictures
  // are judged.
  const others = { onExternalUIAction() {}, onSetPagePreview() {}, onPresentationState() {} };
  installModules({ CanvasModule: { ...others, onRequestFramesThumbnail } });
  const open = (fields: Partial<BoardInfo>) =>
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', ...fields });
  const frames = ['seen', ''].map((thumbnail) => new PageFrame({ frameId: thumbnail, thumbnail }));
  const { store, draw, work } = await atWork(
    open({ backgroundColor: '#FFFFFF' }),
    actions.quill.setPages([mockPage]),
    actions.quill.setFrames([new PageFrames(mockPage.pageId, frames)]),
  );
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  work.outcome = undefined;
  draw(<Watcher />);
  // 1000 ms is longer than the watcher's pause of 500, so a repaint that was due has happened
  // afterwards.
  const settle = () => act(() => vi.advanceTimersByTimeAsync(1000));
  await settle();
  // Requests made while the board was opening do not count.
  onRequestFramesThumbnail.mockClear();
  for (const backgroundColor of ['#FFFDE8', '#18191A']) {
    act(() => void store.dispatch(open({ backgroundColor })));
  }
  await settle();
  // Two colours lead to one request, because the second clears the timer of the first. The frame
  // without a thumbnail is left out of it.
  const asked = [mockPage.pageId, [expect.objectContaining({ frameId: 'seen' })]];
  expect(onRequestFramesThumbnail.mock.calls).toEqual([asked]);
  vi.useRealTimers();
});

test('frames of pages on which others draw are painted anew for who looks at them', async () => {
  const onRequestFramesThumbnail = vi.fn();
  const others = { onExternalUIAction() {}, onSetPagePreview() {}, onPresentationState() {} };
  installModules({ CanvasModule: { ...others, onRequestFramesThumbnail } });
  const ids = ['A', 'B', 'C'];
  const { quill, ui } = actions;
  const frames = [new PageFrame({ frameId: 'seen', thumbnail: 'seen' })];
  const { store, draw } = await atWork(
    quill.setPages(
      ids.map((pageId) => ({ ...mockPage, pageId, previewUrlV2: 'old' })),
      'A',
    ),
    quill.setFrames(ids.map((pageId) => new PageFrames(pageId, frames))),
    ui.setSidePanelMode('presentation'),
  );
  draw(<Watcher />);
  // Takes the calls out of the mock, so that each reading holds just what came since the one
  // before.
  const asked = () => onRequestFramesThumbnail.mock.calls.splice(0).map(([pageId]) => pageId);
  const drawOn = (pageId: string) =>
    act(() => void store.dispatch(quill.updatePagePreview(pageId, 'new', 'new')));
  asked();
  // A is the page on show and is skipped. B is noted as outdated but has to wait, because the side
  // panel is not visible yet.
  for (const pageId of ['A', 'B']) drawOn(pageId);
  expect(asked()).toEqual([]);
  act(() => void store.dispatch(ui.setSidePanelVisible(true)));
  expect(asked()).toEqual(['B']);
  // With the frames listed, a change is painted at once. B does not come again, since the set of
  // outdated pages was emptied with its repaint.
  drawOn('C');
  expect(asked()).toEqual(['C']);
});

test('whoever writes is not stopped when somebody locks or hides the layer, but once the word is done', async () => {
  const onExternalUIAction = vi.fn();
  installModules({ CanvasModule: { onExternalUIAction, onPresentationState() {} } });
  const layer = (isVisible: boolean) =>
    actions.quill.setLayers([
      new LayerInfo()
        .setLayer(new CanvasLayer().setId('1').setIsVisible(isVisible))
        .setIsActive(true),
    ]);
  const { store, draw, work } = await atWork(layer(true));
  vi.useFakeTimers();
  work.outcome = undefined;
  draw(<Watcher />);
  const write = (isBusy: boolean) => EventBus.default.emit(PadEventNames.CANVAS_IS_DRAWING, isBusy);
  write(true);
  // The layer closes in the middle of a stroke, so the guard holds its call back, even for 5
  // seconds.
  act(() => void store.dispatch(layer(false)));
  await vi.advanceTimersByTimeAsync(5000);
  expect(onExternalUIAction).not.toHaveBeenCalled();
  write(false);
  await vi.advanceTimersByTimeAsync(2000);
  expect(onExternalUIAction).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
