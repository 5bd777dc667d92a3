import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { actions, type BoardInfo, IdleBoard, mockPage, PageFrame, PageFrames } from '#core';
import { installModules } from '../../../host/testing';
import { atWork } from '../testing/at-work';
import { useCanvasReadyWatcher } from './canvas-content';

function Watcher(): null {
  useCanvasReadyWatcher();
  return null;
}

test('the pictures of frames follow what lies behind the page, once that is chosen', async () => {
  const onRequestFramesThumbnail = vi.fn();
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
  const settle = () => act(() => vi.advanceTimersByTimeAsync(1000));
  await settle();
  onRequestFramesThumbnail.mockClear();
  for (const backgroundColor of ['#FFFDE8', '#18191A']) {
    act(() => void store.dispatch(open({ backgroundColor })));
  }
  await settle();
  const asked = [mockPage.pageId, [expect.objectContaining({ frameId: 'seen' })]];
  expect(onRequestFramesThumbnail.mock.calls).toEqual([asked]);
  vi.useRealTimers();
});
