/** Computes again only when it is asked with other values than the last time. */
export function memoizeLast<Sources extends unknown[], Value>(
  compute: (...sources: Sources) => Value,
): (...sources: Sources) => Value {
  let last: { sources: Sources; value: Value } | undefined;
  return (...sources) => {
    if (!last?.sources.every((source, index) => source === sources[index])) {
      last = { sources, value: compute(...sources) };
    }
    return last.value;
  };
}
