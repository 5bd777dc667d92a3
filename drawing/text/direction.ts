const FIRST_LETTER = /\p{L}/u;
const RIGHT_TO_LEFT = /[\p{sc=Arabic}\p{sc=Hebrew}\p{sc=Nko}\p{sc=Syriac}\p{sc=Thaana}]/u;

/** Which way a line runs: marks at its end stand behind its last letter, on the left or on the right. */
export const directionOf = (line: string): 'ltr' | 'rtl' =>
  RIGHT_TO_LEFT.test(FIRST_LETTER.exec(line)?.[0] ?? '') ? 'rtl' : 'ltr';
