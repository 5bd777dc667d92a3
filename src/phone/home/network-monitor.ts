import { useEffect } from 'react';
import { AppState } from 'react-native';
import { checkService } from '#common/network/check-service';
import { isTimeout } from '#common/network/unanswered';
import { actions, guestSocketHandler, NetStatuses, SocketStages, useAppDispatch } from '#core';
import { networkEvents, networkState } from '#native/device/network-state';
import { displayEvents } from '#native/events/display';
import { T } from '../i18n';
import { showToast } from '../kit';

const DISPLAY_ON = 2;
/** Milliseconds between looks at a service that could not be reached. */
const PAUSE = 10_000;

const isSessionStopped = () => guestSocketHandler.stage === SocketStages.Stopped;

/** Tells how the service can be reached, and the user when the network goes and comes back. */
class NetworkWatch {
  private readonly tell: (status: NetStatuses) => void;
  private status: NetStatuses = NetStatuses.Valid;
  private isDisplayOn = true;
  /** As last reported, and as last acted on; reports in the dark wait for the display. */
  private reported: boolean | null = null;
  private connected = true;
  private isReportWaiting = false;
  /** Only the newest check sets the status. */
  private newest = 0;
  private isChecking = false;

  constructor(tell: (status: NetStatuses) => void) {
    this.tell = tell;
  }

  readonly onReport = ({ connected }: { connected: boolean | null }): void => {
    this.reported = connected;
    if (this.isDisplayOn) this.evaluate();
    else this.isReportWaiting = true;
  };

  readonly onDisplay = ({ displayState }: { displayState: number }): void => {
    this.isDisplayOn = displayState === DISPLAY_ON;
    if (this.isDisplayOn && this.isReportWaiting) this.evaluate();
  };

  private evaluate(): void {
    this.isReportWaiting = false;
    if (this.reported === null) return;
    const wasConnected = this.connected;
    this.connected = this.reported;
    if (!this.connected) {
      showToast(T('LoginPage', { id: 'NetworkFailed' }));
      this.end();
      this.setStatus(NetStatuses.Disconnected);
      return;
    }
    if (!wasConnected) {
      guestSocketHandler.reconnect();
      showToast(T('Network', { id: 'Reconnected' }));
    }
    this.check();
  }

  /** The service may be back without a change of the network. */
  readonly lookAgain = (): void => {
    const isWell = this.status === NetStatuses.Valid && !isSessionStopped();
    if (!isWell && !this.isChecking) this.checkWhenConnected();
  };

  readonly checkWhenConnected = (): void => {
    if (this.connected && this.isDisplayOn) this.check();
  };

  private async check(): Promise<void> {
    this.newest += 1;
    const check = this.newest;
    const isWanted = () => check === this.newest;
    this.isChecking = true;
    const status = await checkService({ isUnreached: isTimeout, isWanted });
    if (!isWanted()) return;
    this.isChecking = false;
    this.setStatus(status);
    if (status === NetStatuses.Valid && isSessionStopped()) guestSocketHandler.reconnect();
  }

  private setStatus(status: NetStatuses): void {
    this.status = status;
    this.tell(status);
  }

  /** Whatever is still being found out no longer counts. */
  end(): void {
    this.newest += 1;
    this.isChecking = false;
  }
}

export function watchNetwork(tell: (status: NetStatuses) => void): () => void {
  const watch = new NetworkWatch(tell);
  const subscriptions = [
    displayEvents.addListener('onDisplayStateChanged', watch.onDisplay),
    networkEvents.addListener('networkStateChanged', watch.onReport),
    AppState.addEventListener('change', (state) => {
      if (state === 'active') watch.checkWhenConnected();
    }),
  ];
  const timer = setInterval(watch.lookAgain, PAUSE);
  networkState.getState().then(watch.onReport);
  return () => {
    watch.end();
    clearInterval(timer);
    for (const subscription of subscriptions) subscription.remove();
  };
}

/** Draws nothing; what it finds out decides whether the home shows boards. */
export function NetworkMonitor(): null {
  const dispatch = useAppDispatch();
  useEffect(() => watchNetwork((status) => dispatch(actions.ui.setNetStatus(status))), [dispatch]);
  return null;
}
