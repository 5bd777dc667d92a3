import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { installModules, sendNativeEvent } from '../../../host/testing';
import { ToastStack } from '../kit';
import { renderInKit } from '../kit/testing';
import { ToastEmitter } from './toast-emitter';

test('warnings of the native canvas replace each other', async () => {
  await renderInKit(<ToastStack />);
  ToastEmitter.addListener();
  sendNativeEvent('showForbidToast', { type: 'object_exceed_area_type' });
  sendNativeEvent('showForbidToast', { type: 'object_exceed_area_type' });
  const texts = () =>
    Array.from(screen.getByRole('status').children, ({ textContent }) => textContent);
  await waitFor(() => expect(texts()).toEqual(['Objects can’t be moved beyond the canvas']));
  ToastEmitter.removeAllListeners();
});

test('what the canvas has no place for any more can be copied', async () => {
  const copied = vi.fn();
  installModules({ Clipboard: { setString: copied } });
  await renderInKit(<ToastStack />);
  ToastEmitter.addListener();
  sendNativeEvent('showToast', { type: 'The page was deleted.', id: '', written: 'My words' });
  fireEvent.click(await screen.findByText('Copy my text'));
  expect(copied.mock.calls).toEqual([['My words']]);
  ToastEmitter.removeAllListeners();
});
