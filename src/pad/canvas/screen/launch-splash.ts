/*
 * Waits until the session is settled, then tells the native module to hide the launch picture.
 */
import { useEffect } from 'react';
import { plimModule } from '#native/plim';
import { useIsSessionSettled } from '../../accessors';

/** Lifts the picture with which the application starts. */
export function useLaunchSplash(): void {
  const isSettled = useIsSessionSettled();
  useEffect(() => {
    if (!isSettled) return;
    // Hiding waits for a timer turn, which the cleanup cancels on unmount.
    const timer = setTimeout(() => plimModule.hideSplashAnimation(true));
    return () => clearTimeout(timer);
  }, [isSettled]);
}
