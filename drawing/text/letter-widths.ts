/** Thousandths of the text's size: Fira Sans from the space on, in the order of their codes. */
const WIDTHS = [
  265, 241, 399, 518, 531, 826, 729, 219, 324, 324, 439, 499, 240, 403, 240, 520, 558, 433, 495,
  499, 532, 501, 533, 444, 551, 525, 240, 240, 500, 500, 500, 459, 1020, 573, 608, 560, 644, 535,
  491, 631, 680, 295, 305, 589, 498, 778, 683, 692, 581, 691, 605, 545, 517, 662, 556, 826, 540,
  550, 522, 322, 520, 322, 540, 520, 300, 544, 594, 478, 598, 545, 335, 520, 586, 282, 280, 512,
  293, 857, 586, 584, 594, 598, 386, 467, 361, 582, 492, 717, 485, 492, 437, 322, 403, 322, 488,
];
/** Other alphabets are about as wide as ours. */
const USUAL_WIDTH = 560;
/** Chinese, Japanese and Korean signs and most pictures stand in squares. */
const SQUARE =
  /[\u1100-\u11ff\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\ufe30-\ufe4f\uff00-\uff60]|\p{Extended_Pictographic}/u;

/** The width of a text in one line, near enough where no font is at hand. */
export function estimateWidth(text: string, size: number): number {
  let width = 0;
  for (const letter of text) {
    width +=
      WIDTHS[(letter.codePointAt(0) ?? 0) - 32] ?? (SQUARE.test(letter) ? 1000 : USUAL_WIDTH);
  }
  return (width * size) / 1000;
}
