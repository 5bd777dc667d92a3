import { useEffect, useEffectEvent } from 'react';
import { Log } from '#core';
import { pollEmailLogin } from './poll-email-login';

/** Signs in as soon as one of the mails is answered. Of several that were sent, any may be. */
export function useAnsweredMail(
  checkCodes: readonly string[],
  onToken: (accessToken: string) => void,
): void {
  const onAnswered = useEffectEvent(onToken);
  useEffect(() => {
    const polls = checkCodes.map((checkCode) =>
      pollEmailLogin(
        checkCode,
        (token) => onAnswered(token),
        (error) => Log.errorNR('onCheckEmailStatus error:', error),
      ),
    );
    return () => {
      for (const stop of polls) stop();
    };
  }, [checkCodes]);
}
