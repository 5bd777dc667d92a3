import { checkService } from '#common/network/check-service';
import { isUnreached } from '#common/network/unanswered';
import { NetStatuses } from '#core';
import { type NetworkReport, networkEvents, networkState } from '#native/device/network-state';
import { displayEvents } from '#native/events/display';

const DISPLAY_ON = 2;
/** Milliseconds between looks at a service that could not be reached. */
const PAUSE = 10_000;

/**
 * Tells how the service can be reached, now and after each change of the network. While the display
 * is dark the system switches the network off and on to save power, which means nothing.
 */
export function watchNetwork(tell: (status: NetStatuses) => void): () => void {
  let displayState = DISPLAY_ON;
  let newest = 0;
  let again: ReturnType<typeof setTimeout> | undefined;

  const onReport = async ({ connected }: NetworkReport) => {
    if (displayState !== DISPLAY_ON) return;
    newest += 1;
    const check = newest;
    const isNewest = () => check === newest;
    clearTimeout(again);
    const status = connected
      ? await checkService({ isUnreached, isWanted: isNewest })
      : NetStatuses.Disconnected;
    if (!isNewest()) return;
    tell(status);
    if (status === NetStatuses.Invalid) lookAgain();
  };

  /** The service may be back without a change of the network. */
  const lookAgain = () => {
    again = setTimeout(() => {
      if (displayState === DISPLAY_ON) void onReport({ connected: true });
      else lookAgain();
    }, PAUSE);
  };

  const subscriptions = [
    displayEvents.addListener('onDisplayStateChanged', (event) => {
      displayState = event.displayState;
    }),
    networkEvents.addListener('networkStateChanged', onReport),
  ];
  networkState.getState().then(onReport);
  return () => {
    newest += 1;
    clearTimeout(again);
    for (const subscription of subscriptions) subscription.remove();
  };
}
