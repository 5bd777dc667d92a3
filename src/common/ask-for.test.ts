/*
 * Sends changes through the real store and sagas with only the service calls mocked, and listens
 * on the event bus for the toasts that result. The first test checks which text appears for each
 * ending, the second that the toasts get different keys. Both wait for the callback, which runs
 * after the toast has been emitted, so the collected list is complete by then.
 */
import createSagaMiddleware from 'redux-saga';
import { expect, test, vi } from 'vitest';
import { ApiError, actions, createAppStore, EventBus, getApi, rootSagas } from '#core';
import { type Asked, askFor } from './ask-for';

const { channel } = actions;
const words = { done: 'Done', failed: 'Failed' };
const refusal = new ApiError('refused', { status: 403 });
const noNetwork = new TypeError('Failed to fetch');

// The same lost network gives two results: leaving a folder has failed at once, whereas the star
// is tried again and therefore says nothing yet.
test.each<[string, Asked<undefined>, Error | undefined, string[]]>([
  ['is taken', channel.sagaLeaveFolder('F'), undefined, ['Done']],
  ['is refused', channel.sagaLeaveFolder('F'), refusal, ['Failed']],
  ['meets no network', channel.sagaLeaveFolder('F'), noNetwork, ['Failed']],
  ['shows before it is refused', channel.sagaToggleFolderStar('F', true), refusal, ['Failed']],
  ['goes out once there is a network', channel.sagaToggleFolderStar('F', true), noNetwork, []],
])('of a change that %s, its user hears once what is true', async (_, change, error, texts) => {
  const answer = async () => {
    if (error) throw error;
    return { status: 200 };
  };
  vi.spyOn(getApi(), 'leaveFolder').mockImplementation(answer);
  vi.spyOn(getApi(), 'starFolder').mockImplementation(answer);
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  const running = sagas.run(rootSagas);
  const told: (string | undefined)[] = [];
  const note = ({ text }: { text?: string }) => told.push(text);
  EventBus.default.addListener('ui:show_toast', note);
  await new Promise<void>((resolve) => askFor(store, change, words, () => resolve()));
  expect(told).toEqual(texts);
  // The bus is shared by all tests in this module, so a listener left behind would go on
  // collecting.
  EventBus.default.removeListener('ui:show_toast', note);
  running.cancel();
});

test('a failure is covered by no other one and by no success', async () => {
  // Leaving is refused the first time and succeeds the second, with a refused star in between.
  vi.spyOn(getApi(), 'leaveFolder')
    .mockRejectedValueOnce(refusal)
    .mockResolvedValue({ status: 200 });
  vi.spyOn(getApi(), 'starFolder').mockRejectedValue(refusal);
  const sagas = createSagaMiddleware();
  const store = createAppStore(sagas);
  const running = sagas.run(rootSagas);
  const places: (string | undefined)[] = [];
  const note = ({ key }: { key?: string }) => places.push(key);
  EventBus.default.addListener('ui:show_toast', note);
  for (const change of [
    channel.sagaLeaveFolder('F'),
    channel.sagaToggleFolderStar('F', true),
    channel.sagaLeaveFolder('F'),
  ]) {
    // The text contains the action type, and the toast key is built from the text, so the two
    // failures get different keys.
    const failed = `Failed: ${change.type}`;
    await new Promise<void>((resolve) => {
      askFor(store, change, { done: 'Done', failed }, () => resolve());
    });
  }
  // Two failure keys and one undefined, since a success carries no key.
  expect(new Set(places).size).toBe(3);
  EventBus.default.removeListener('ui:show_toast', note);
  running.cancel();
});
