/**
 * Whether all numbers of a message are numbers. A single place that is none would spoil the page
 * for everybody.
 */
export function isSound(value: unknown): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  if (Array.isArray(value)) return value.every(isSound);
  const isMessage = typeof value === 'object' && value !== null && 'values' in value;
  return isMessage ? isSound(value.values) : true;
}
