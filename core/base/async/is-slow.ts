/** Milliseconds for which the user waits for the service with nothing to look at. */
export const PATIENCE = 5000;

/** Comes to its end with the answer, or once that has kept the user waiting for too long. */
export async function isSlow(answer: Promise<unknown>): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const waiting = new Promise<boolean>((resolve) => {
    timer = setTimeout(resolve, PATIENCE, true);
  });
  const answered = async () => false;
  const isWaiting = await Promise.race([waiting, answer.then(answered, answered)]);
  clearTimeout(timer);
  return isWaiting;
}
