/*
 * Sends events as the native canvas does, lets ToastEmitter handle them, and reads from the
 * rendered ToastStack what a user would see or copy.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { installModules, sendNativeEvent } from '../../../host/testing';
import { showToast, ToastStack } from '../kit';
import { renderInKit } from '../kit/testing';
import { ToastEmitter } from './toast-emitter';

afterEach(cleanup);

test('warnings of the native canvas replace each other', async () => {
  await renderInKit(<ToastStack />);
  ToastEmitter.addListener();
  sendNativeEvent('showForbidToast', { type: 'object_exceed_area_type' });
  sendNativeEvent('showForbidToast', { type: 'object_exceed_area_type' });
  const texts = () =>
    Array.from(screen.getByRole('status').children, ({ textContent }) => textContent);
  // Both warnings carry their type as the key, so the second takes the place of the first and one
  // text is left.
  await waitFor(() => expect(texts()).toEqual(['Objects can’t be moved beyond the canvas']));
  ToastEmitter.removeAllListeners();
});

test('what the canvas has no place for any more can be copied, whatever is told next', async () => {
  const copied = vi.fn();
  installModules({ Clipboard: { setString: copied } });
  await renderInKit(<ToastStack />);
  ToastEmitter.addListener();
  const lose = (written: string) =>
    sendNativeEvent('showToast', { type: 'The page was deleted.', id: '', written });
  // The first, without lost text, gets no button. 'My words' replaces the offer of 'My', while
  // 'Others' stands beside it, which leaves two buttons to press.
  for (const written of ['', 'My', 'My words', 'Others']) lose(written);
  showToast('Page added');
  await screen.findByText('Page added');
  for (const button of screen.getAllByText('Copy my text')) fireEvent.click(button);
  expect(copied.mock.calls).toEqual([['My words'], ['Others']]);
  // A listener left behind would answer the events of a later test as well.
  ToastEmitter.removeAllListeners();
});
