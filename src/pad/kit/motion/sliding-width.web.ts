/** A page has no layout animations, but its style sheets can do the same. */
const sliding = (transitionProperty: string) => ({
  transitionProperty,
  transitionDuration: '300ms',
  transitionTimingFunction: 'cubic-bezier(0.2, 0, 0, 1)',
});

export const slidingWidth = sliding('width');
export const slidingPlace = sliding('left, top, right');
