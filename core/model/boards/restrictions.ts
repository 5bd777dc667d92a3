/** How a board's canvas is bounded; an infinite one grows in every direction. */
export const boardRestrictedTypes = {
  Horizontal: 'horizontal',
  Vertical: 'vertical',
  Fixed: 'fixed',
  Infinite: 'infinite',
} as const;
export type BoardRestrictedType = (typeof boardRestrictedTypes)[keyof typeof boardRestrictedTypes];
