const lastWork = new Map<string, Promise<unknown>>();

/**
 * Does the work on a key after all that was asked for earlier, so that a late write never undoes a
 * newer one and a read sees every change made before it. Failures don't hold up what follows.
 */
export function inOrder<Result>(key: string, work: () => Promise<Result>): Promise<Result> {
  const result = (lastWork.get(key) ?? Promise.resolve()).then(work);
  const settled = result.then(
    () => {},
    () => {},
  );
  lastWork.set(key, settled);
  settled.then(() => {
    if (lastWork.get(key) === settled) lastWork.delete(key);
  });
  return result;
}
