/** Checks for what should never happen. A failed one prints where it was called and never throws. */
export const asserts = {
  assert(condition: unknown, ...messages: unknown[]): void {
    // The error is made for its stack alone and is not thrown.
    if (!condition) console.error(...messages, new Error('Assertion failed').stack);
  },
  ensureDefined(value: unknown): void {
    // Called through `asserts` and not `this`, so the method also works when passed on by itself.
    asserts.assert(value !== null && value !== undefined);
  },
  ensureNotDefined(value: unknown): void {
    asserts.assert(value === null || value === undefined);
  },
  // Undefined passes here, unlike in `ensureDefined`.
  ensureNotNull(value: unknown): void {
    asserts.assert(value !== null);
  },
  ensureNull(value: unknown): void {
    asserts.assert(value === null);
  },
  ensureEmpty(value: unknown): void {
    asserts.ensureDefined(value);
    asserts.assert(sizeOf(value) === 0);
  },
  // Null prints twice, since it is neither defined nor longer than zero.
  ensureNotEmpty(value: unknown): void {
    asserts.ensureDefined(value);
    asserts.assert(sizeOf(value) > 0);
  },
};

function sizeOf(value: unknown): number {
  if (typeof value === 'string' || Array.isArray(value)) return value.length;
  // `Object` turns null and undefined into an empty object, so they count as 0 instead of
  // throwing.
  return Object.keys(Object(value)).length;
}
