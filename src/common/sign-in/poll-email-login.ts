import { getApi } from '#core';

const PAUSE = 1000;

/**
 * Asks every second whether the mail has been answered, until it was or the function given back is
 * called. On a slow network several replies can be on their way: only the first good one counts.
 */
export function pollEmailLogin(
  checkCode: string,
  onValidated: (accessToken: string) => void,
  onError: (error: unknown) => void,
): () => void {
  let isOver = false;
  const stop = () => {
    isOver = true;
    clearInterval(timer);
  };
  const ask = async () => {
    const { validated, accessToken } = await getApi().checkEmailLoginStatus({ checkCode });
    if (isOver || !validated || !accessToken) return;
    stop();
    onValidated(accessToken);
  };
  const timer = setInterval(() => {
    ask().catch(onError);
  }, PAUSE);
  return stop;
}
