/** Room between and around things. */
export const space = {
  /** Between a label and what explains it. */
  hair: 2,
  /** Between the lines of one thing. */
  xxs: 4,
  /** Between things that belong together, and around small ones. */
  xs: 8,
  /** Between the things of a row and the cards of a grid. */
  s: 12,
  /** At both ends of a row. */
  m: 16,
  /** Around a page and what a dialog holds. */
  l: 24,
  /** Between the parts of a page. */
  xl: 32,
  xxl: 48,
} as const;

export const radius = {
  xs: 2,
  /** Of what can be pressed or filled in, and of cards. */
  s: 4,
  /** Of dialogs, and of what lies over the canvas. */
  m: 8,
  /** Makes circles and pills. */
  round: 9999,
} as const;
