import { useAppThemeDesign } from '../../../kit';
import {
  addSvg,
  arrowDownSvg,
  checkerboardSvg,
  frameSvg,
  hiddenSvg,
  infoSvg,
  lockSvg,
  menuSvg,
  type PanelSvg,
  selectSvg,
  shownSvg,
} from './panel-svgs';

type ThemeColors = ReturnType<typeof useAppThemeDesign>['themeColors'];

/** A copy whose paths have these colours, one after the other, and then that of texts. */
const recolored = (icon: PanelSvg, { fill_1 }: ThemeColors, colors: string[] = []): PanelSvg => ({
  ...icon,
  svg: icon.svg.map((entry, place) => ({ ...entry, fill: colors[place] ?? fill_1 })),
});

const inColorsOf = (theme: ThemeColors) => ({
  addDynamicSvg: recolored(addSvg, theme, [theme.background_3, theme.fill_7]),
  arrowDownDynamicSvg: recolored(arrowDownSvg, theme),
  backgroundDynamicSvg: recolored(checkerboardSvg, theme, ['#9991']),
  frameDynamicSvg: recolored(frameSvg, theme, [theme.fill_8, theme.fill_7]),
  hiddenDynamicSvg: recolored(hiddenSvg, theme),
  infoDynamicSvg: recolored(infoSvg, theme),
  lockDynamicSvg: recolored(lockSvg, theme),
  menuDynamicSvg: recolored(menuSvg, theme),
  selectDynamicSvg: recolored(selectSvg, theme, [theme.background_5]),
  shownDynamicSvg: recolored(shownSvg, theme),
});

type DynamicSvgs = ReturnType<typeof inColorsOf>;

/** Lists are told of an icon only when it is another one, so each theme has its icons once. */
const made = new WeakMap<ThemeColors, DynamicSvgs>();

/** The icons of lists in the colours of the application's theme. */
export function useDynamicSvgs(): DynamicSvgs {
  const { themeColors } = useAppThemeDesign();
  const svgs = made.get(themeColors) ?? inColorsOf(themeColors);
  made.set(themeColors, svgs);
  return svgs;
}
