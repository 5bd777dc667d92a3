export const CODE_LENGTH = 10;

/** What of a typed text belongs to the code. */
export const toCode = (text: string) => text.replace(/\D/g, '').slice(0, CODE_LENGTH);

/**
 * The join code in a text that was copied. Its digits stand together, in groups at most, and no
 * others are in the text: what else somebody copied is no business of ours.
 */
export function findCode(copied: string): string {
  const [, code = ''] = /^\D*?(\d(?:[ -]*\d){9})\D*$/.exec(copied) ?? [];
  return toCode(code);
}
