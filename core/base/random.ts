/** Unique, but guessable: no secret may rest on it. */
export function uuidv4(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = randomBelow(16);
    return (place === 'x' ? digit : (digit & 0b0011) | 0b1000).toString(16);
  });
}

export function randomString(length: number, radix = 36): string {
  return Array.from({ length }, () => randomBelow(radix).toString(radix)).join('');
}

/** That many items in random order, or the list itself when it has fewer. */
export function sample<T>(items: readonly T[], count: number): readonly T[] {
  if (items.length < count) return items;
  const rest = [...items];
  return Array.from({ length: count }, () => rest.splice(randomBelow(rest.length), 1)).flat(1);
}

function randomBelow(limit: number): number {
  return Math.floor(Math.random() * limit);
}
