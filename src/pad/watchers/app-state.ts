/*
 * While the calling component is mounted, runs the recover handler when the app becomes active
 * with authentication done, and copies the system's appearance into the store as dark mode.
 */
import { useEffect, useEffectEvent } from 'react';
import { Appearance, AppState, type AppStateStatus } from 'react-native';
import { AsyncStates, actions, Log, useAppDispatch } from '#core';
import { plimModule } from '#native/plim';
import { useAuthState, useRecoverHandler } from '../accessors';

/** Back in the foreground, the session may have ended and the system may have become dark. */
export function useAppStateWatcher(): void {
  const dispatch = useAppDispatch();
  const { authState } = useAuthState();
  const recover = useRecoverHandler();

  // The listener is added once, yet this reads the authState and recover of the latest render.
  const onStateChange = useEffectEvent((state: AppStateStatus) => {
    Log.info('App state change to:', state);
    if (state === 'active' && authState === AsyncStates.DONE) recover();
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => onStateChange(state));
    return () => subscription.remove();
  }, []);

  useEffect(() => {
    const followSystem = () =>
      plimModule.getAppearance((isDark) => dispatch(actions.ui.setDarkMode(isDark)));
    // The listener tells only of later changes, so the present appearance is asked for here.
    followSystem();
    const subscription = Appearance.addChangeListener(followSystem);
    return () => subscription.remove();
  }, [dispatch]);
}
