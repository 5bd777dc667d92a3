import type { View } from 'react-native';
import { elementOf } from '../element-of.web';

/** Browsers also stop the keyboard at what is only transparent. */
export function setInert(view: View | null, isInert: boolean): void {
  const element = elementOf(view);
  if (element) element.inert = isInert;
}
