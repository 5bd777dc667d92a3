import { useMemo } from 'react';
import { makeReader } from '#core';
import { deviceWidth } from './sizes';

export const ResponsiveStates = {
  FullScreen: 'full',
  TwoThirds: 'two_thirds',
  Half: 'half',
  OneThirds: 'one_thirds',
} as const;
export type ResponsiveStates = (typeof ResponsiveStates)[keyof typeof ResponsiveStates];

const useWindowState = makeReader(({ ui }) => {
  const { windowWidth, windowHeight, screenWidth, screenHeight, sidePanelVisible } = ui;
  return { windowWidth, windowHeight, screenWidth, screenHeight, sidePanelVisible };
});

const SIDE_PANEL = 320;
const MARGINS = 48;
const GAP = 12;
const CARD_WITH_GAP = 252;
const MOST_COLUMNS = 5;
const SMALL_WINDOW = 960;

/** How the grid of boards fills a window of the given width. */
export function boardGrid(windowWidth: number) {
  const available = windowWidth - SIDE_PANEL - MARGINS + GAP;
  const fitting = Math.round(available / CARD_WITH_GAP);
  if (fitting < 1) {
    const boardsGridItemWidth = windowWidth - MARGINS;
    return { boardsGridItemWidth, widthType: 'narrow', numColumns: 1 } as const;
  }
  const numColumns = Math.min(fitting, MOST_COLUMNS);
  const widthType = numColumns > 1 ? 'wide' : 'medium';
  return { boardsGridItemWidth: available / numColumns - GAP, widthType, numColumns } as const;
}

/** The layout of the home in the current window: full screen, split or slid over another app. */
export function usePadResponsiveLayout() {
  const window = useWindowState();
  return useMemo(() => {
    const { windowWidth, windowHeight, screenWidth, screenHeight, sidePanelVisible } = window;
    const isSmallWidth = windowWidth < SMALL_WINDOW;
    const canvasWidth = windowWidth - (sidePanelVisible ? SIDE_PANEL : 0);
    return {
      ...boardGrid(windowWidth),
      windowWidth,
      windowHeight,
      isFullScreen: windowWidth === screenWidth && windowHeight === screenHeight,
      /** What a side panel leaves for the canvas and the bars over it. */
      canvasWidth,
      isSmallWidth,
      isCanvasNarrow: canvasWidth < SMALL_WINDOW,
      isSmallWidthAndSideShown: isSmallWidth && sidePanelVisible,
    };
  }, [window]);
}

export function responsiveState(windowWidth: number): ResponsiveStates {
  const part = windowWidth / deviceWidth;
  if (part < 0.4) return ResponsiveStates.OneThirds;
  if (part < 0.6) return ResponsiveStates.Half;
  return part < 1 ? ResponsiveStates.TwoThirds : ResponsiveStates.FullScreen;
}

export const useResponsiveState = () => responsiveState(useWindowState().windowWidth);

/** The part of the window that no notch or bar covers. */
export const useSafeLayout = makeReader(({ ui }) => ui.safeArea);
