import { useAppStateWatcher } from './app-state';
import { useBrushWatcher } from './brushes';
import { useCanvasReadyWatcher } from './canvas-content';
import { useCanvasSettingWatcher } from './canvas-settings';
import { useDriveAccountWatcher } from './drive-account';
import { useDriveConsentWatcher } from './drive-consent';
import { useFollowWatcher } from './follow';
import { useNetConnectionWatcher, useOfflineStateWatcher, useSlowRequestWatcher } from './network';
import { useOutdatedListWatcher } from './outdated-lists';
import { useSessionWatcher } from './session';
import { useSettingWatcher } from './settings';
import { useSyncStatusWatcher } from './sync-status';
import { useUnsentLookWatcher, useUnsentWorkWatcher } from './unsent-work';
import { useRudderStackWatcher, useUserIdWatcher } from './user';
import { useWaitingPhotosWatcher } from './waiting-photos';
import { useWindowWatcher } from './window';

/** Keeps the native side and the data in step with the state, for as long as the interface runs. */
export function PadAppWatchers(): null {
  useAppStateWatcher();
  useUserIdWatcher();
  useOfflineStateWatcher();
  useNetConnectionWatcher();
  useSlowRequestWatcher();
  useSettingWatcher();
  useCanvasSettingWatcher();
  useBrushWatcher();
  useCanvasReadyWatcher();
  useSyncStatusWatcher();
  useWindowWatcher();
  useRudderStackWatcher();
  useFollowWatcher();
  useDriveConsentWatcher();
  useDriveAccountWatcher();
  useOutdatedListWatcher();
  useUnsentWorkWatcher();
  useUnsentLookWatcher();
  useWaitingPhotosWatcher();
  // Last: it starts the listing of boards, for which the user and the source must be known above.
  useSessionWatcher();
  return null;
}
