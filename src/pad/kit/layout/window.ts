import { Dimensions } from 'react-native';
import { makeReader } from '#core';

export const ResponsiveTypes = { Narrow: 'narrow', Medium: 'Medium', Wide: 'wide' } as const;
export type ResponsiveTypes = (typeof ResponsiveTypes)[keyof typeof ResponsiveTypes];

export const useWindowSize = makeReader(({ ui: { windowWidth, windowHeight } }) => ({
  windowWidth,
  windowHeight,
}));

/** Such as beside another application, where rows have no room for two things. */
export const useIsNarrow = makeReader(({ ui }) => ui.windowWidth < 480);

/** How much room the interface has beside other applications on the screen. */
export const useResponsiveType = makeReader(({ ui }): ResponsiveTypes => {
  const part = ui.windowWidth / Dimensions.get('screen').width;
  if (part > 0.55) return ResponsiveTypes.Wide;
  return part > 0.45 ? ResponsiveTypes.Medium : ResponsiveTypes.Narrow;
});

export const useIsFullScreen = makeReader(
  ({ ui }) => ui.windowWidth === Dimensions.get('screen').width,
);
