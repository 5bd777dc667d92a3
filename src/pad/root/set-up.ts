/*
 * Gives the core's shared objects what the tablet has to say: its server configuration, user
 * agent, kind of app and sizes, and the store that they dispatch to. One function does all this in
 * a single pass over a given store. The other stands apart: it ties the canvas's native module to
 * the guest socket, and the tie lasts until the function that it returns is called.
 */
import { Dimensions } from 'react-native';
import { keepDrafts } from '#common/annotations/drafts';
import { AppInfo } from '#common/app-info';
import { endUpdatesWithSignIn } from '#common/session/end-updates';
import { getServerConfig as getOwnServerConfig } from '#common/start/server-config';
import {
  type AppStore,
  Apps,
  actions,
  appManager,
  asyncStateManager,
  getApi,
  getServerConfig,
  guestSocketHandler,
  Log,
  netDriveApi,
  SocketStages,
  type SocketState,
  setIsDataCenterOn,
  setServerConfig,
  updateHandler,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { guestsModule } from '#native/guests';
import { getUserAgent } from '../accessors';
import { StorageManager } from '../data/settings';

/** Makes what the whole process shares the tablet's, once its interface is shown. */
export function setUpProcess(store: AppStore): void {
  const config = getOwnServerConfig();
  // Compared by identity: a second run with the same object neither logs nor sets it again, while
  // an equal copy would count as new.
  if (getServerConfig() !== config) {
    Log.info('Use server config:', JSON.stringify(config));
    setServerConfig(config);
  }

  tellWindow(store);
  const userAgent = getUserAgent();
  Log.info('Set user agent:', userAgent);
  getApi().setState({ userAgent });
  appManager.setApp(Apps.PAD);
  asyncStateManager.init({ dispatch: store.dispatch });
  void keepDrafts(store, StorageManager);
  netDriveApi.init(store.dispatch);
  endUpdatesWithSignIn(store);
  updateHandler.setup({ store, isOn: false });
  setIsDataCenterOn(true);
}

/** The first views are laid out by it before any can be measured. A hidden window has no size yet. */
function tellWindow({ dispatch }: AppStore): void {
  const [window, screen] = [Dimensions.get('window'), Dimensions.get('screen')];
  // With a width of 0 neither size is dispatched, not even the screen's, so the store keeps what
  // it had.
  if (window.width === 0) return;
  dispatch(actions.ui.setWindowSize(window.width, window.height));
  dispatch(actions.ui.setScreenSize(screen.width, screen.height));
}

function onGuestLeft(guestId: string): void {
  Log.info('Socket delete guest: ', guestId);
  guestsModule.deleteGuest(guestId);
}

function onSocketChanged(state: SocketState): void {
  Log.info('Socket state changed: ', JSON.stringify(state));
  const { stage, welcomed, isMocked } = state;
  // All three have to hold: a socket that is connected but not yet welcomed gives false, and so
  // does a mocked one. Each change of state sets the switch anew, so a lost connection turns it
  // off.
  canvasModule.enableEventEgress(stage === SocketStages.Connected && welcomed && !isMocked);
}

/** Lets the canvas take part in the live session; the function that it gives back ends that. */
export function connectCanvas(): () => void {
  Log.info('Set canvas version:', AppInfo.canvasVersion);
  guestSocketHandler.canvasVersion = AppInfo.canvasVersion;
  guestSocketHandler.on('delete_guest', onGuestLeft);
  guestSocketHandler.on('state_changed', onSocketChanged);
  // Removal works by reference, which is why both listeners are functions of the module and not
  // closures made in here.
  return () => {
    guestSocketHandler.removeListener('delete_guest', onGuestLeft);
    guestSocketHandler.removeListener('state_changed', onSocketChanged);
  };
}
