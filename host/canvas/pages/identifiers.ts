/**
 * A number that nobody else comes upon, for steps, strokes and layers: all canvases hold it exactly.
 * Numbers that are counted would meet those of others, and of the same user on another device.
 */
export function newNumber(): number {
  const [high = 0, low = 0] = crypto.getRandomValues(new Uint32Array(2));
  return (high >>> 11) * 2 ** 32 + low || newNumber();
}

/** For objects, which have more room. */
export function newObjectId(): string {
  const [value = 0n] = crypto.getRandomValues(new BigInt64Array(1));
  return String(BigInt.asUintN(63, value) || 1n);
}
