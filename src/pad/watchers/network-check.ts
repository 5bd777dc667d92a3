import { checkService } from '#common/network/check-service';
import { isUnreached, NetStatuses } from '#core';
import { type NetworkReport, networkEvents, networkState } from '#native/device/network-state';
import { displayEvents } from '#native/events/display';
import { PatientLook } from './patient-look';

const DISPLAY_ON = 2;
export interface NetworkWatch {
  /** Finds out once more whether the service can be reached through a network that is there. */
  check(): Promise<void>;
  stop(): void;
}

/**
 * Tells how the service can be reached, now and after each change of the network. While the display
 * is dark the system switches the network off and on to save power, which means nothing: what has truly
 * become of it is found out when the display is lit.
 */
export function watchNetwork(tell: (status: NetStatuses) => void): NetworkWatch {
  let displayState = DISPLAY_ON;
  let newest = 0;
  let hasChangedInDark = false;

  const onReport = async ({ connected }: NetworkReport) => {
    if (displayState !== DISPLAY_ON) {
      hasChangedInDark = true;
      return;
    }
    hasChangedInDark = false;
    newest += 1;
    const check = newest;
    const isNewest = () => check === newest;
    const status = connected
      ? await checkService({ isUnreached, isWanted: isNewest })
      : NetStatuses.Disconnected;
    if (!isNewest()) return;
    tell(status);
    if (status === NetStatuses.Invalid) looking.later();
    else looking.end();
  };
  const check = () => onReport({ connected: true });

  /** The service may be back without a change of the network. */
  const looking = new PatientLook(() => void check());

  const subscriptions = [
    displayEvents.addListener('onDisplayStateChanged', (event) => {
      displayState = event.displayState;
      if (displayState === DISPLAY_ON && hasChangedInDark) void check();
    }),
    networkEvents.addListener('networkStateChanged', onReport),
  ];
  networkState.getState().then(onReport);
  const stop = () => {
    newest += 1;
    looking.end();
    for (const subscription of subscriptions) subscription.remove();
  };
  return { check, stop };
}
