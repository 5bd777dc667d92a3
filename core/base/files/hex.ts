/** Every two digits give one number; an odd last one stands alone. */
export function hexToBytes(text: string): number[] {
  return (text.match(/..?/gs) ?? []).map((digits) => Number.parseInt(digits, 16));
}

/** Negative numbers stand for signed bytes. */
export function bytesToHex(bytes: Iterable<number>): string {
  return Array.from(bytes, (byte) => (byte & 0xff).toString(16).padStart(2, '0')).join('');
}
