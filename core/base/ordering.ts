/** Compares without the rules of any language: texts by code unit, numbers by value. */
export function stringComparison<T extends string | number>(first: T, second: T): -1 | 0 | 1 {
  if (first < second) return -1;
  return first > second ? 1 : 0;
}

export function mapToSortedArray<K extends string | number, V, R>(
  map: ReadonlyMap<K, V>,
  transform: (value: V) => R,
): { key: K; value: R }[] {
  return [...map]
    .map(([key, value]) => ({ key, value: transform(value) }))
    .sort((first, second) => stringComparison(first.key, second.key));
}
