import { backgroundColors, makeReader, useIsDarkMode } from '#core';
import { isLightColor } from './color';
import { type Theme, type ThemeName, themes } from './tokens';

const useBoardBackground = makeReader(
  ({ channel }) => channel.activeBoard?.backgroundColor || backgroundColors.BC01,
);

export interface ThemeDesign extends Theme {
  readonly theme: ThemeName;
  /** The background of the open board. */
  readonly themeCanvasBackground: string;
  readonly isDark: boolean;
}

const designs = new Map<string, ThemeDesign>();

/** The same record each time: who is given it would be drawn anew for another one. */
function designOf(look: Pick<ThemeDesign, 'theme' | 'themeCanvasBackground' | 'isDark'>) {
  const key = Object.values(look).join();
  const design = designs.get(key) ?? { ...themes[look.theme], ...look };
  designs.set(key, design);
  return design;
}

/** For the application's own surfaces: home, dialogs and menus follow its dark mode. */
export function useAppThemeDesign(asked?: ThemeName): ThemeDesign {
  const isDark = useIsDarkMode();
  const themeCanvasBackground = useBoardBackground();
  const theme = asked ?? (isDark ? 'dark' : 'light');
  return designOf({ theme, themeCanvasBackground, isDark });
}

/** For what lies over the canvas: it follows the colour of the open board. */
export function useThemeDesign(asked?: ThemeName): ThemeDesign {
  const themeCanvasBackground = useBoardBackground();
  const theme = asked ?? (isLightColor(themeCanvasBackground) ? 'light' : 'dark');
  return designOf({ theme, themeCanvasBackground, isDark: theme === 'dark' });
}
