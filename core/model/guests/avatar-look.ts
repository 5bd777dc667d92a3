import { getHashCode } from '../../base/text/hash-code';

const palette = [
  '#E05238',
  '#F9C04B',
  '#DD5787',
  '#256097',
  '#2A645A',
  '#47A17F',
  '#697886',
] as const;

/** The first letters of the first two words. */
export function getInitials(displayName: string): string {
  const words = displayName.trim().split(/ +/).slice(0, 2);
  // Taken apart as text, a name that begins with a picture character keeps it whole.
  return words.map(([first = '']) => first.toUpperCase()).join('');
}

/** A user has the same colour on every device. */
export function getAvatarColor(userId: string): string {
  return palette[Math.abs(getHashCode(userId)) % palette.length] ?? palette[0];
}
