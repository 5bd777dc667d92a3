import type { View } from 'react-native';

/** In a page, a view's handle is the element that the browser shows. */
export const elementOf = (view: View | null): HTMLElement | undefined => {
  const handle: unknown = view;
  return handle instanceof HTMLElement ? handle : undefined;
};
