import type { View } from 'react-native';

/** Browsers also stop the keyboard at what is only transparent. */
export function setInert(view: View | null, isInert: boolean): void {
  const element = view as unknown as HTMLElement | null;
  if (element) element.inert = isInert;
}
