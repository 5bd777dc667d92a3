import { useEffect, useState } from 'react';
import { whileWanted } from '../kit/while-wanted';
import type { BegunSignIn } from './begun-sign-in';
import { useAnsweredMail } from './use-answered-mail';

const none: readonly string[] = [];

/** Lets `useEarlierMail` find these mails, as long as somebody waits for them. */
export function useKeptMails(begunSignIn: BegunSignIn, checkCodes: readonly string[]): void {
  useEffect(() => {
    if (checkCodes.length === 0) return;
    begunSignIn.awaitMails(checkCodes);
    return () => begunSignIn.awaitMails(none);
  }, [begunSignIn, checkCodes]);
}

/**
 * Hands over the token of who has left for their mails, while the system closed the application. `isUntouched` tells
 * that they haven't begun anew.
 */
export function useEarlierMail(
  begunSignIn: BegunSignIn,
  isUntouched: boolean,
  onToken: (accessToken: string) => void,
): void {
  const [checkCodes, setCheckCodes] = useState(none);
  useEffect(
    () =>
      whileWanted((isWanted) => {
        begunSignIn.getAwaitedMails().then((codes) => {
          if (isWanted() && codes.length > 0) setCheckCodes(codes);
        });
      }),
    [begunSignIn],
  );
  useAnsweredMail(isUntouched ? checkCodes : none, async (token) => {
    setCheckCodes(none);
    // Whatever was begun since has taken their place.
    const areAwaited = (await begunSignIn.getAwaitedMails()).length > 0;
    if (!areAwaited) return;
    begunSignIn.end();
    onToken(token);
  });
}
