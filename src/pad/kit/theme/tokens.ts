import type { ViewStyle } from 'react-native';

/** "context" is for what floats over the canvas; it takes the light value where it has no own. */
export type ThemeName = 'light' | 'dark' | 'context';

type Values<Value> = readonly [light: Value, dark: Value, context?: Value];

const colors = {
  fill_0: ['#FFF', '#000'],
  fill_1: ['#222222', '#F1F1F1', '#FFFFFF'],
  fill_2: ['#727272', '#AAAAAA'],
  fill_3: ['#CCCCCC', '#4F5358'],
  fill_4: ['#A1A1A1', '#B3B3B3', '#B3B3B3'],
  fill_5: ['#727272', '#666C74'],
  fill_6: ['#FFFFFF', '#454B50'],
  fill_7: ['#727272', '#B3B3B3'],
  fill_8: ['#E4E4F0', '#2D3033'],
  fill_9: ['#222222', '#FFFFFF'],
  fill_10: ['#A1A1A1', '#666C74'],
  fill_11: ['#CCCCCC', '#666C74'],
  fill_12: ['#F1F1F1', '#222222'],
  fill_13: ['#405EFF', '#8FAFFF'],
  fill_14: ['#A1A1A1', '#727272'],
  fill_15: ['#CCCCCC', '#434343'],
  background_1: ['#FFFFFF', '#27292D'],
  background_2: ['#F1F1F1', '#2D3033'],
  background_3: ['#F1F1F1', '#454B50'],
  background_4: ['#000000', '#FFFFFF'],
  background_5: ['#CCCCCC', '#454B50', '#727272'],
  background_7: ['#E4E4F0', '#454B50'],
  background_8: ['#F5F5FC', '#2D3033'],
  background_9: ['#F5F5FC', '#454B50'],
  background_10: ['#F0F2FF', '#32353E'],
  background_11: ['#F0F2FF', '#1D2333'],
  background_12: ['#3552EE', '#405EFF'],
  background_13: ['#E4E4F0', '#32353E'],
  background_14: ['#F5F5FC', '#000000'],
  background_15: ['#222', '#333'],
  border_1: ['#F0F2FF', '#434343'],
  border_2: ['#CCCCCC', '#434343'],
  border_3: ['#E5E5E5', '#434343'],
  plim_blue: ['#405EFF', '#8FAFFF'],
  status_red: ['#FC4747', '#ED5454'],
  status_green: ['#30D158', '#32BC54'],
} as const satisfies Record<string, Values<string>>;

const radius = 4;
const bordered = (borderColor: string): ViewStyle => ({ borderWidth: 1, borderColor });

type Surface = 'basic' | 'modal' | 'panable' | 'panel' | 'dropdown' | 'dropdownScrollable';

/** The looks of the surfaces that views lie on. */
export const themesStyles: Readonly<Record<Surface, Values<ViewStyle>>> = {
  basic: [{ backgroundColor: '#FFF' }, { backgroundColor: '#222' }],
  modal: [{ backgroundColor: '#FFF' }, { backgroundColor: '#000' }],
  panable: [
    { backgroundColor: '#FFF', borderRadius: radius, ...bordered('#E4E4F0') },
    { backgroundColor: '#27292D', borderRadius: radius, ...bordered('#2D3033') },
  ],
  panel: [
    { backgroundColor: '#FFF' },
    { backgroundColor: '#27292D', ...bordered('#2D3033') },
    { backgroundColor: '#222', ...bordered('#444') },
  ],
  dropdown: [
    { backgroundColor: '#222', borderRadius: radius, paddingVertical: 8 },
    {
      backgroundColor: '#333',
      borderRadius: radius,
      paddingVertical: 8,
      ...bordered('#2D3033'),
    },
  ],
  dropdownScrollable: [
    { backgroundColor: '#222', borderRadius: radius },
    { backgroundColor: '#111', borderRadius: radius, ...bordered('#2D3033') },
  ],
};

export type ThemeColors = Readonly<Record<keyof typeof colors, string>>;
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
