/*
 * Small selectors through which components read the theme, the safe area, the version status, the
 * board background and the window sizes from the store.
 */
import { shallowEqual, useSelector } from 'react-redux';
import { type AppState, backgroundColors } from '#core';

/** What the kit reads of the application's state. */
export const useIsDarkMode = () => useSelector(({ ui }: AppState) => ui.isDarkMode);

export const useSafeArea = () => useSelector(({ ui }: AppState) => ui.safeArea);

export const useVersionStatus = () => useSelector(({ ui }: AppState) => ui.versionState.status);

/**
 * An empty colour, like a missing board, falls back to `BC01`.
 */
export const useBoardBackground = () =>
  useSelector(
    ({ channel }: AppState) => channel.activeBoard?.backgroundColor || backgroundColors.BC01,
  );

/**
 * The selector builds a new object on each run; without `shallowEqual` every change of the store
 * would render its users again.
 */
export const useWindowState = () =>
  useSelector(({ ui }: AppState) => {
    const { windowWidth, windowHeight, screenWidth, screenHeight, sidePanelVisible } = ui;
    return { windowWidth, windowHeight, screenWidth, screenHeight, sidePanelVisible };
  }, shallowEqual);
