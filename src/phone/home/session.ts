/*
 * Runs the phone's live session while the user is signed in. On mount it selects the list of all
 * boards and prepares the native modules; once the auth state is DONE it starts the session, whose
 * cleanup runs on sign-out or unmount. Beside that, one hook moves the selection back to all
 * boards when the active smart channel has no row, and another reconnects the socket after the
 * network was away. They share the socket handler and the active channel id.
 */
import { useEffect, useRef } from 'react';
import { AppInfo } from '#common/app-info';
import { startSession } from '#common/session/start-session';
import {
  AsyncStates,
  getServerConfig,
  guestSocketHandler,
  isSmartChannels,
  Log,
  makePerformer,
  SmartChannels,
  SocketStages,
  type SocketState,
  updateHandler,
  useSetActiveChannelId,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { networkEvents, networkState } from '#native/device/network-state';
import { guestsModule } from '#native/guests';
import { offlineModule } from '#native/offline';
import { orientationModule } from '#native/orientation';
import { plimModule } from '#native/plim';
import { useActiveTeam, useAuth, useChannels } from '../accessors';
import { smartChannelsOf } from './sidebar/smart-channels';

/** Milliseconds until the boards show beneath the splash. */
const BOARDS_TIME = 2000;

function onSocketChanged(state: SocketState): void {
  Log.info('Socket state changed: ', JSON.stringify(state));
  // Other stages are only logged. Each report of Connected, also one after a reconnect, schedules
  // another call to hide the splash.
  if (state.stage !== SocketStages.Connected) return;
  setTimeout(() => plimModule.hideSplashAnimation(true), BOARDS_TIME);
}

function onGuestLeft(guestId: string): void {
  Log.info('Socket delete guest: ', guestId);
  guestsModule.deleteGuest(guestId);
}

/** The live session of the phone, from the home's coming to its going or the end of the sign-in. */
const useStartSession = makePerformer((store) => {
  Log.info('Set canvas version:', AppInfo.canvasVersion);
  guestSocketHandler.canvasVersion = AppInfo.canvasVersion;
  guestSocketHandler.on('state_changed', onSocketChanged);
  guestSocketHandler.on('delete_guest', onGuestLeft);
  const endSession = startSession(store);
  // The session ends while both listeners are still attached, so what the handler emits meanwhile
  // reaches them. Removing them needs the same function objects as adding them, which is why they
  // stand at module level.
  return () => {
    endSession();
    updateHandler.isOn = false;
    guestSocketHandler.removeListener('state_changed', onSocketChanged);
    guestSocketHandler.removeListener('delete_guest', onGuestLeft);
  };
});

function prepareHost(): void {
  canvasModule.setHostUrl(getServerConfig().restBaseUrl);
  orientationModule.lockToPortrait();
  // Only the iOS build goes on from here. The status call isn't awaited: if it is rejected, that
  // is logged and the board source is set all the same.
  if (!PHONE__IOS__) return;
  offlineModule.setNetStatus('connected_valid').catch((error) => Log.errorNR(error));
  offlineModule.setCurrentBoardSource('plim');
}

export function useSession(): void {
  const setActiveChannelId = useSetActiveChannelId();
  useEffect(() => {
    setActiveChannelId(SmartChannels.ALL_BOARDS.channelId);
    prepareHost();
  }, [setActiveChannelId]);

  useListedChannel();

  const isSignedIn = useAuth().authState === AsyncStates.DONE;
  const start = useStartSession();
  useEffect(() => (isSignedIn ? start() : undefined), [isSignedIn, start]);
  useReconnecting();
}

/** Lists that the core falls back on, or that belong to another workspace, need not have a row here. */
function useListedChannel(): void {
  const setActiveChannelId = useSetActiveChannelId();
  const { activeChannelId } = useChannels();
  const { teamId } = useActiveTeam();
  const isListed = smartChannelsOf(teamId).some(({ channelId }) => channelId === activeChannelId);
  // A folder is left alone even if it has no row. Example: SHARED_WITH_ME is active in the
  // personal space and the user turns to a workspace; its list lacks that channel, so ALL_BOARDS
  // is chosen.
  const isLost = isSmartChannels(activeChannelId) && !isListed;
  useEffect(() => {
    if (isLost) setActiveChannelId(SmartChannels.ALL_BOARDS.channelId);
  }, [isLost, setActiveChannelId]);
}

/** A connection doesn't notice by itself that its network has gone and come back. */
function useReconnecting(): void {
  // Starts as true so that a first report of a connected network causes no reconnect. Null counts
  // as not connected: the reports true, null, true reconnect once.
  const last = useRef<boolean | null>(true);
  useEffect(() => {
    const onReport = ({ connected }: { connected: boolean | null }) => {
      if (connected && !last.current) {
        Log.info('guestSocketHandler  reconnect');
        guestSocketHandler.reconnect();
      }
      last.current = connected;
    };
    networkState.getState().then(onReport);
    const subscription = networkEvents.addListener('networkStateChanged', onReport);
    return () => subscription.remove();
  }, []);
}
