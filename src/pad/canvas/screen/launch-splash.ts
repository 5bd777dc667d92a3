import { useEffect } from 'react';
import { makeReader, NetStatuses } from '#core';
import { plimModule } from '#native/plim';

/** The live session has let the user in, or it will not for now: then the device works alone. */
export const useIsSessionSettled = makeReader(
  ({ team, ui, auth }) =>
    team.myGuestId !== '' || ui.netStatus !== NetStatuses.Valid || auth.haveRetried,
);

/** Lifts the picture with which the application starts. */
export function useLaunchSplash(): void {
  const isSettled = useIsSessionSettled();
  useEffect(() => {
    if (!isSettled) return;
    const timer = setTimeout(() => plimModule.hideSplashAnimation(true));
    return () => clearTimeout(timer);
  }, [isSettled]);
}
