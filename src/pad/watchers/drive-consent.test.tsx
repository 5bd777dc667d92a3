/*
 * Plays through the ways in which a drive's request for consent can end, and checks the answer
 * that the caller gets. Each test first lets waitForConsent open the page, then sends a link or a
 * native event to the running watcher.
 */
import { act } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions } from '#core';
import { installModules, receiveLink, sendNativeEvent } from '../../../host/testing';
import { atWork } from '../testing/at-work';
import { useDriveConsentWatcher } from './drive-consent';

const authTool = { authWithUrl: vi.fn(), closeAuthView: vi.fn() };
installModules({ AuthTool: authTool });
// The mocks are shared by the tests, so their calls are cleared, or the count of closed views
// would include earlier ones.
afterEach(() => vi.clearAllMocks());

async function waitForConsent() {
  const answer = vi.fn();
  const page = 'https://drive.example/consent';
  const { store, use } = await atWork(
    actions.ui.setNetDriveAuthModalInfo(true, 'google', page, answer),
  );
  use(useDriveConsentWatcher);
  expect(authTool.authWithUrl).toHaveBeenCalledWith(page);
  // Reads the store at each call, so it shows the state after the link or event.
  return { answer, isWaiting: () => store.getState().ui.netDriveAuthModalInfo.visible };
}

test('the link of a board leaves the page open on which a drive asks for consent', async () => {
  const { answer, isWaiting } = await waitForConsent();
  // This is not the return link, so the watcher leaves the request open for the one that follows.
  act(() => receiveLink('https://www.plim.example/b/123'));
  expect(answer).not.toHaveBeenCalled();
  expect(isWaiting()).toBe(true);

  act(() => receiveLink('plim-pad://app_oauth_done?token=abc'));
  expect(answer.mock.calls).toEqual([[{ errMsg: 'success', data: 'abc' }]]);
  expect(isWaiting()).toBe(false);
  expect(authTool.closeAuthView).toHaveBeenCalledOnce();
});

// Both ends fail, but only the closed browser carries 'cancel', by which a caller can tell them
// apart.
test.each([
  ['a return without a token', () => receiveLink('plim-pad://app_oauth_done'), { data: '' }],
  [
    'a closed browser',
    () => sendNativeEvent('native:safariViewControllerDidFinish', undefined),
    { errData: 'cancel' },
  ],
])('%s is no consent', async (_name, end, rest) => {
  const { answer, isWaiting } = await waitForConsent();
  act(end);
  expect(answer.mock.calls).toEqual([[{ errMsg: 'failed', ...rest }]]);
  expect(isWaiting()).toBe(false);
});
