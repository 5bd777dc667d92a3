import type { TextStyle } from 'react-native';
import { textSizes } from '../layout/sizes';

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

/** Texts by what they are for; `textSizes` has the sizes alone. */
export const textStyles = {
  /** Of a page or dialog. */
  title: { fontSize: textSizes.xl, fontWeight: '500' },
  /** Sentences to read, over several lines. */
  body: { fontSize: textSizes.m, lineHeight: 24 },
  /** One line: on buttons, in fields and lists. */
  label: { fontSize: textSizes.m },
  /** What stands beside the matter: names, hints, menu items. */
  note: { fontSize: textSizes.s },
  /** What may be overlooked. */
  small: { fontSize: textSizes.xs },
} as const satisfies Record<string, TextStyle>;
