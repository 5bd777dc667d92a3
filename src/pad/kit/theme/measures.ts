import type { TextStyle } from 'react-native';
import { textSizes } from '../layout/sizes';

export { radius, space } from '#common/kit';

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
