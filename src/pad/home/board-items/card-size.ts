import { boardGrid, ResponsiveTypes, usePadResponsiveLayout, useResponsiveType } from '../../kit';

export const FOOTER_HEIGHT = 66;
/** What a card shows lies within its border: under it, colours would shine through at the corners. */
export const INSET = 1;

/** How many cards stand side by side, and how large they are. */
export function useCardLayout() {
  const { windowWidth, widthType, ...docked } = usePadResponsiveLayout();
  const isFloating = useResponsiveType() === ResponsiveTypes.Narrow && widthType !== 'narrow';
  // The column then lies over the boards, which have the whole window.
  const grid = isFloating ? boardGrid(windowWidth + __SIDE_WIDTH__) : docked;
  const { boardsGridItemWidth: width, numColumns } = grid;
  return { width, height: Math.round(0.382 * width) + FOOTER_HEIGHT, numColumns };
}
