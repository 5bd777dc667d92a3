import { useEffect } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { checkService } from '#common/network/check-service';
import {
  actions,
  guestSocketHandler,
  isTimeout,
  NetStatuses,
  SocketStages,
  serviceSigns,
  useAppDispatch,
} from '#core';
import { networkEvents, networkState } from '#native/device/network-state';
import { displayEvents } from '#native/events/display';
import { T } from '../i18n';
import { showToast } from '../kit';

const DISPLAY_ON = 2;
/** Milliseconds until the service is looked for again; each time in vain doubles them. */
const PAUSE = 10_000;
const LONGEST_PAUSE = 60_000;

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
  private pause = PAUSE;
  private timer?: ReturnType<typeof setTimeout>;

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
      this.cancel();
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
  private readonly lookAgain = (): void => {
    this.pause = this.isWell ? PAUSE : Math.min(2 * this.pause, LONGEST_PAUSE);
    this.lookIfMissed();
    this.timer = setTimeout(this.lookAgain, this.pause);
  };

  private get isWell(): boolean {
    return this.status === NetStatuses.Valid && !isSessionStopped();
  }

  /** Somebody else's request may find out earlier that it is back. */
  readonly lookIfMissed = (): void => {
    if (!this.isWell && !this.isChecking) this.checkWhenConnected();
  };

  private checkWhenConnected(): void {
    if (this.connected && this.isDisplayOn) this.check();
  }

  /** Nobody waits for a service that is away while the application is out of sight. */
  readonly onAppState = (state: AppStateStatus): void => {
    clearTimeout(this.timer);
    if (state === 'background') return;
    if (state === 'active') this.checkWhenConnected();
    this.start();
  };

  start(): void {
    this.pause = PAUSE;
    this.timer = setTimeout(this.lookAgain, PAUSE);
  }

  private async check(): Promise<void> {
    this.newest += 1;
    const check = this.newest;
    const isWanted = () => check === this.newest;
    this.isChecking = true;
    let isAnswered = false;
    const onAnswer = () => {
      isAnswered = true;
    };
    const status = await checkService({ isUnreached: isTimeout, isWanted, onAnswer });
    if (!isWanted()) return;
    this.isChecking = false;
    this.setStatus(status);
    if (isAnswered && isSessionStopped()) guestSocketHandler.reconnect();
  }

  private setStatus(status: NetStatuses): void {
    this.status = status;
    this.tell(status);
  }

  /** Whatever is still being found out no longer counts. */
  cancel(): void {
    this.newest += 1;
    this.isChecking = false;
  }

  end(): void {
    this.cancel();
    clearTimeout(this.timer);
  }
}

export function watchNetwork(tell: (status: NetStatuses) => void): () => void {
  const watch = new NetworkWatch(tell);
  const subscriptions = [
    displayEvents.addListener('onDisplayStateChanged', watch.onDisplay),
    networkEvents.addListener('networkStateChanged', watch.onReport),
    AppState.addEventListener('change', watch.onAppState),
    { remove: serviceSigns.onReturn(watch.lookIfMissed) },
  ];
  watch.start();
  networkState.getState().then(watch.onReport);
  return () => {
    watch.end();
    for (const subscription of subscriptions) subscription.remove();
  };
}

/** Draws nothing; what it finds out decides whether the home shows boards. */
export function NetworkMonitor(): null {
  const dispatch = useAppDispatch();
  useEffect(() => watchNetwork((status) => dispatch(actions.ui.setNetStatus(status))), [dispatch]);
  return null;
}
