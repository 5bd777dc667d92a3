/*
 * Checks that changes to frames made while the network is down are shown at once, told to the
 * service later and not lost when an older list is loaded in between. The API functions fail until
 * a flag is set, and after that they write down what they were told. The clock is faked so that
 * the repeated attempts can be played through.
 */
import { expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { EditFrame, PageFrame, PageFrames } from '../../model/frames/page-frame';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { startStore } from '../testing';

const { channel, quill } = actions;

test('what was done to frames without a network reaches the service once that is back', async () => {
  vi.useFakeTimers();
  // Builds new frames at each call, so the second load brings the untouched state and not objects
  // that the store has held.
  const asLoaded = () =>
    quill.setFrames(
      ['p', 'q'].map(
        (pageId) =>
          new PageFrames(
            pageId,
            ['overview', 'f'].map((frameId) => Object.assign(new PageFrame(), { frameId })),
          ),
      ),
    );
  const store = startStore(channel.setActiveBoard(makeBoard('b')), asLoaded());
  const told: string[] = [];
  let isConnected = false;
  const tell = (what: string) => {
    if (!isConnected) throw new TypeError('lost');
    told.push(what);
    return { status: 200 };
  };
  // The request carries the state before the change, so a frame sent with skip false is one being
  // hidden.
  vi.spyOn(getApi(), 'toggleFrameSkip').mockImplementation(async ({ pageId, frameId, skip }) =>
    tell(`${pageId} ${frameId} ${skip ? 'shown' : 'hidden'}`),
  );
  vi.spyOn(getApi(), 'updateFrameEffect').mockImplementation(async ({ frameId, effect }) =>
    tell(`${frameId} ${effect}`),
  );
  vi.spyOn(getApi(), 'reorderFrame').mockImplementation(async ({ frameId, index }) =>
    tell(`${frameId} at ${index}`),
  );
  const frame = (pageId: string, frameId: string, change: object) =>
    new EditFrame('b', pageId, { frameId, ...change });
  for (const pageId of ['p', 'q']) {
    store.dispatch(quill.sagaToggleFrameSkip(frame(pageId, 'overview', { skip: false })));
  }
  store.dispatch(quill.sagaToggleFramesSkip([frame('p', 'f', { skip: false })]));
  store.dispatch(quill.sagaSetFrameEffect(frame('p', 'f', { effect: 'kDissolve' })));
  // This overtakes the effect above for the same frame, so only kNone may reach the service.
  store.dispatch(quill.sagaSetFrameEffect(frame('p', 'f', { effect: 'kNone' })));
  store.dispatch(quill.sagaReorderFrame(frame('q', 'f', { index: 0 })));
  await vi.advanceTimersByTimeAsync(100);
  // The service tells what it knows to whoever comes back.
  store.dispatch(asLoaded());
  // The list loaded just now has wiped the changes from the store, so the repeated attempts have
  // to show them again as well as tell them.
  isConnected = true;
  await vi.advanceTimersByTimeAsync(2000);
  vi.useRealTimers();
  // Six actions leave five messages, as the first effect was overtaken. They are sorted because
  // the order among the repeated attempts is not what counts.
  expect(told.sort()).toEqual([
    'f at 0',
    'f kNone',
    'p f hidden',
    'p overview hidden',
    'q overview hidden',
  ]);
  const [first, second] = store.getState().quill.frames;
  expect(first?.frames.map(({ skip }) => skip)).toEqual([true, true]);
  expect(second?.frames.map(({ frameId }) => frameId)).toEqual(['f', 'overview']);
});
