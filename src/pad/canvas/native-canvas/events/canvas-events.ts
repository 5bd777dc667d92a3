/*
 * Turns events of the canvas engine into toasts and state. Native events and one event of the bus
 * are subscribed to in a single hook, which reads the active page and the network status so that
 * failures are told only when they concern the user now.
 */
import { Linking } from 'react-native';
import { actions, EventNames, NetStatuses, useActivePageId, useAppDispatch } from '#core';
import { type CanvasEvents, canvasEvents } from '#native/canvas/events';
import { useNetStatus } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useBusEvent, useNativeEvent } from '../../../kit';

const SETTINGS = 'app-settings:';
/** Milliseconds that the toast needs to leave, before another application takes the screen. */
const TOAST_LEAVES = 200;

function tellOfSavedImage(result: CanvasEvents['saveImageResult']): void {
  // The result doubles as the id of the message. Results other than the three handled here show
  // nothing.
  if (result === 'success' || result === 'error') showToast(T('toast-save-image', { id: result }));
  if (result !== 'unauthorized') return;
  showToast({
    text: T('toast-save-image', { id: 'unauthorized' }),
    countDown: 5000,
    positiveText: T('toast-save-image', { id: 'open-settings' }),
    // The toast is still on the screen when its button is pressed, hence the wait before the
    // settings open.
    positiveCallback: () => setTimeout(() => Linking.openURL(SETTINGS), TOAST_LEAVES),
  });
}

/** Follows what the canvas engine tells of itself. */
export function useCanvasEvents(): void {
  const dispatch = useAppDispatch();
  const activePageId = useActivePageId();
  const isOffline = useNetStatus().netStatus !== NetStatuses.Valid;

  useNativeEvent(canvasEvents, 'useApplePencil', ({ usePencil }) => {
    dispatch(actions.ui.setApplePencil(usePencil));
    showToast(T(usePencil ? 'toast-use-pencil' : 'toast-use-finger'));
  });
  useNativeEvent(canvasEvents, 'requestPageFileResult', ({ pageId, remote, localEventNum }) => {
    // Nothing came from the service and the device holds no events of its own, so there is nothing
    // to draw.
    const isEmpty = !remote && localEventNum === 0;
    // Results for other pages are passed over, and so are empty pages while online.
    if (pageId !== activePageId || !isOffline || !isEmpty) return;
    showToast(T('white-board', { id: 'cannot-present-page' }));
  });
  useNativeEvent(canvasEvents, 'saveImageResult', tellOfSavedImage);
  useBusEvent(EventNames.LOCAL_PAGE_FAILED, () => {
    if (isOffline) showToast(T('white-board', { id: 'cannot-present-canvas' }));
  });
}
