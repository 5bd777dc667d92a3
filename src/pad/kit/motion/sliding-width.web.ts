/** A page has no layout animations, but its style sheets can do the same. */
export const slidingWidth = {
  transitionProperty: 'width',
  transitionDuration: '300ms',
  transitionTimingFunction: 'cubic-bezier(0.2, 0, 0, 1)',
};
