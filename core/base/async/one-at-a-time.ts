/** Starts work unless what was started last still goes on. */
export type Starter = <Result>(work: () => Result) => Result | undefined;

export function oneAtATime(onBusy: (isBusy: boolean) => void = () => {}): Starter {
  let isBusy = false;
  const setBusy = (value: boolean) => {
    isBusy = value;
    onBusy(value);
  };
  return <Result>(work: () => Result) => {
    if (isBusy) return undefined;
    // The flag is still down here, so work that throws at once leaves the starter free.
    const result = work();
    if (!(result instanceof Promise)) return result;
    setBusy(true);
    // `finally` also runs after a rejection, which still reaches the caller.
    return result.finally(() => setBusy(false)) as Result;
  };
}
