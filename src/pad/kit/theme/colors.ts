/**
 * Colours that are the same in every theme, each by its use. Whatever changes with the theme is a
 * token instead.
 */
export const fixedColors = {
  /** Marks of the application itself: the spinner, badges, selections. */
  application: '#463FF4',
  createTemplate: '#313FFF',
  toastAction: '#5379FF',
  destructive: '#FC4747',
  switchedOn: '#30D158',
  star: '#F5B50B',
  joinError: '#EB5757',
  smallText: '#A1A1A1',
  placeholder: '#BDBDBD',
  /** Addresses and other things that are entered as a whole. */
  chip: 'rgba(176, 176, 176, 0.2)',
  chipBorder: '#E0E0E0',
  searchPlaceholder: '#A1A1A1',
  backdrop: '#2229',
  /** Over a page while a panel is open on it. */
  pageShade: '#0003',
  /** Over the canvas while something is loaded. */
  loadingShade: 'rgba(226, 226, 226, 0.88)',
  loadingShadeDark: 'rgba(140, 140, 140, 0.88)',
  loadingTip: '#6D6D6D',
  /** The main button of the bars over the canvas. */
  mainOnCanvas: '#405EFF',
  /** Of the dialog that puts a board online. */
  onlineDialog: '#35363A',
  /** Between the halves of a main button. */
  mainButtonDivider: '#FFF6',
  /** Text and marks on surfaces that are dark in both themes. */
  onDark: '#F1F1F1',
  onDarkMuted: '#A1A1A1',
  focusOnDark: '#8FAFFF',
  /** The cards of guided tours, and their way back. */
  tip: '#000000',
  tipBack: '#43434380',
  /** Around choices in menus. */
  pickerBorder: '#2D3033',
  /** Of the developer menu. */
  debugButton: '#666564',
  debugFailure: '#FFB6C1',
} as const;

/** Greys and accents by their looks, for what has no name above and no colour in the theme. */
export const WHITE = '#FFFFFF';
export const GRAY_2 = '#828282';
export const GRAY_3 = '#BDBDBD';

export const uiColors = {
  blue1: '#3333CC',
  blue2: fixedColors.application,
  blue3: '#86AFFF',
  blue4: '#F5F5FC',
  gray1: '#222222',
  gray2: '#727272',
  gray3: '#a1a1a1',
  gray4: '#cccccc',
  gray5: '#f1f1f1',
  gray6: '#434343',
  white: '#ffffff',
  red: fixedColors.destructive,
  green: '#30D158',
} as const;
