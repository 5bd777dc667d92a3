/**
 * Thins out bursts of calls: the function runs once, when no call has come for so many milliseconds,
 * with what the last call gave. A leading one runs on the first call of a burst instead.
 */
export function debounce<Arguments extends unknown[]>(
  run: (...values: Arguments) => unknown,
  milliseconds: number,
  isLeading = false,
): (...values: Arguments) => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...values) => {
    const isFirst = timer === undefined;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (!isLeading) run(...values);
    }, milliseconds);
    if (isLeading && isFirst) run(...values);
  };
}

/** Drops the calls that come within so many milliseconds of the last one that went through. */
export function throttle<Arguments extends unknown[], Result>(
  run: (...values: Arguments) => Result,
  milliseconds: number,
): (...values: Arguments) => Result | undefined {
  let last = Number.NEGATIVE_INFINITY;
  return (...values) => {
    const now = Date.now();
    if (now - last <= milliseconds) return undefined;
    last = now;
    return run(...values);
  };
}
