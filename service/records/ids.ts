import { createHash, randomBytes, randomInt } from 'node:crypto';

const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

function spell(bytes: Uint8Array): string {
  let text = '';
  for (const byte of bytes) text += ALPHABET[byte % ALPHABET.length];
  return text;
}

/**
 * Letters and digits only, so that an identifier can stand in a path or a file name.
 * Boards and pages must have 22 characters: links of the form board/page are read by length.
 */
export const newId = (length = 22) => spell(randomBytes(length));

/** The same name gives the same identifier, so that links to seeded boards outlive a restart. */
export const seedId = (name: string, length = 22) =>
  spell(createHash('sha256').update(name).digest().subarray(0, length));

/** A value that opens something: longer than an identifier, and never logged. */
export const newSecret = () => randomBytes(24).toString('hex');

/** Ten digits, to be read out and typed. */
export const newJoinCode = () => Array.from({ length: 10 }, () => randomInt(10)).join('');
