import type { ViewStyle } from 'react-native';
import { radius, space } from './measures';

/** "context" is for what floats over the canvas; it takes the light value where it has no own. */
export type ThemeName = 'light' | 'dark' | 'context';

type Values<Value> = readonly [light: Value, dark: Value, context?: Value];

/** What each colour is for. Pairs are for light and dark; a third value is for "context". */
const colors = {
  /** Text and icons. */
  fill_1: ['#222222', '#F1F1F1', '#FFFFFF'],
  /** Text that stands back: times, counts, what is not chosen. */
  fill_2: ['#727272', '#AAAAAA'],
  /** What is disabled. */
  fill_3: ['#CCCCCC', '#4F5358'],
  /** Icons that stand back, such as handles. */
  fill_4: ['#A1A1A1', '#B3B3B3', '#B3B3B3'],
  /** Icons of the home and of dialogs. */
  fill_9: ['#222222', '#FFFFFF'],
  /** Text on a ground of `fill_1`. */
  fill_12: ['#F1F1F1', '#222222'],
  /** Text of what is active, and of quiet buttons. */
  fill_13: ['#405EFF', '#8FAFFF'],
  /** Signs for what is still to be entered. */
  fill_14: ['#A1A1A1', '#727272'],
  /** Signs that divide those. */
  fill_15: ['#CCCCCC', '#434343'],
  /** The upper layer of icons drawn in two; `background_3` is the lower. */
  fill_7: ['#727272', '#B3B3B3'],
  /** The body of pens and markers. */
  fill_6: ['#FFFFFF', '#454B50'],
  /** Shade on them, at low opacity. */
  background_4: ['#000000', '#FFFFFF'],
  /** Panels, cards and what else lies on a page. */
  background_1: ['#FFFFFF', '#27292D'],
  /** What is chosen in a panel. */
  background_2: ['#F1F1F1', '#2D3033'],
  /** Round buttons, and the lower layer of icons drawn in two. */
  background_3: ['#F1F1F1', '#454B50'],
  /** Bars over the canvas, and buttons whose menu is open. */
  background_7: ['#E4E4F0', '#454B50'],
  /** Behind the picture of a board. */
  background_8: ['#F5F5FC', '#2D3033'],
  /** Weak marks, such as the line under a list that is scrolled. */
  background_9: ['#F5F5FC', '#454B50'],
  /** The active row of a list. */
  background_10: ['#F0F2FF', '#32353E'],
  /** Quiet buttons. */
  background_11: ['#F0F2FF', '#1D2333'],
  /** Main buttons. */
  background_12: ['#3552EE', '#405EFF'],
  /** Bars that are dark in both themes, as menus are. */
  background_15: ['#222', '#333'],
  /** Around the cards of boards. */
  border_1: ['#F0F2FF', '#434343'],
  /** Around fields. */
  border_2: ['#CCCCCC', '#434343'],
  /** Between the parts of a page. */
  border_3: ['#E5E5E5', '#434343'],
  /** Around panels over the canvas. */
  fill_8: ['#E4E4F0', '#2D3033'],
  /** Around fields over the canvas. */
  fill_11: ['#CCCCCC', '#666C74'],
  /** Around colours that would be lost on their ground. */
  background_5: ['#CCCCCC', '#454B50', '#727272'],
  /** What has the focus, is selected or active. */
  plim_blue: ['#405EFF', '#8FAFFF'],
  /** Errors, and what can't be undone. */
  status_red: ['#FC4747', '#ED5454'],
  /** What went well or is on. */
  status_green: ['#30D158', '#32BC54'],

  // No view needs these greys yet: look above first.
  fill_0: ['#FFF', '#000'],
  fill_5: ['#727272', '#666C74'],
  fill_10: ['#A1A1A1', '#666C74'],
  background_13: ['#E4E4F0', '#32353E'],
  background_14: ['#F5F5FC', '#000000'],
} as const satisfies Record<string, Values<string>>;

const bordered = (borderColor: string): ViewStyle => ({ borderWidth: 1, borderColor });

type Surface = 'basic' | 'modal' | 'panable' | 'panel' | 'dropdown' | 'dropdownScrollable';

/** The looks of the surfaces that views lie on. */
export const themesStyles: Readonly<Record<Surface, Values<ViewStyle>>> = {
  /** Whole pages. */
  basic: [{ backgroundColor: '#FFF' }, { backgroundColor: '#222' }],
  /** Dialogs. */
  modal: [{ backgroundColor: '#FFF' }, { backgroundColor: '#000' }],
  /** Cards. */
  panable: [
    { backgroundColor: '#FFF', borderRadius: radius.s, ...bordered('#E4E4F0') },
    { backgroundColor: '#27292D', borderRadius: radius.s, ...bordered('#2D3033') },
  ],
  /** Panels over the canvas. */
  panel: [
    { backgroundColor: '#FFF' },
    { backgroundColor: '#27292D', ...bordered('#2D3033') },
    { backgroundColor: '#222', ...bordered('#444') },
  ],
  /** Menus, which are dark in both themes. */
  dropdown: [
    { backgroundColor: '#222', borderRadius: radius.s, paddingVertical: space.xs },
    {
      backgroundColor: '#333',
      borderRadius: radius.s,
      paddingVertical: space.xs,
      ...bordered('#2D3033'),
    },
  ],
  dropdownScrollable: [
    { backgroundColor: '#222', borderRadius: radius.s },
    { backgroundColor: '#111', borderRadius: radius.s, ...bordered('#2D3033') },
  ],
};

/** A mapped type keeps the words above for whoever points at a name. */
export type ThemeColors = { readonly [Name in keyof typeof colors]: string };
export type ThemeStyles = Readonly<Record<Surface, ViewStyle>>;

export interface Theme {
  readonly themeColors: ThemeColors;
  readonly themeStyles: ThemeStyles;
}

const places = { light: 0, dark: 1, context: 2 } as const;

function resolve<Name extends string, Value>(
  table: Record<Name, Values<Value>>,
  theme: ThemeName,
): Record<Name, Value> {
  const names = Object.keys(table) as Name[];
  const entries = names.map((name) => [name, table[name][places[theme]] ?? table[name][0]]);
  return Object.fromEntries(entries);
}

const theme = (name: ThemeName): Theme => ({
  themeColors: resolve(colors, name),
  themeStyles: resolve(themesStyles, name),
});

export const themes: Readonly<Record<ThemeName, Theme>> = {
  light: theme('light'),
  dark: theme('dark'),
  context: theme('context'),
};
