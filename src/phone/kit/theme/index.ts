import type { TextStyle } from 'react-native';

export { radius, space } from '#common/kit';

/** The phone is always light. */
export const colors = {
  page: PHONE__APP_BACKGROUND_COLOR__,
  text: PHONE__APP_FONT_COLOR__,
  /** Text that stands back. */
  note: '#6c6c6c',
  /** What is disabled, and what is still to be entered. */
  faint: '#bdbdbd',
  /** What can be pressed, has the focus or is chosen. */
  blue: PHONE__APP_BLUE_COLOR__,
  border: PHONE__APP_BORDER_COLOR__,
  /** Around fields and white buttons, which a page would else swallow. */
  edge: '#d0d0d0',
  /** Quiet buttons, and bars that stand back. */
  quiet: '#f2f2f2',
  /** Behind what is chosen. */
  chosen: '#efeeff',
  white: '#fff',
  /** Lets what it lies on shine through. */
  veil: 'rgba(255, 255, 255, 0.88)',
  /** Lies over what has been pushed aside. */
  cover: 'rgba(255, 255, 255, 0.6)',
  /** The bar over the canvas. */
  bar: 'rgba(255, 255, 255, 0.3)',
  /** A tip over the canvas. */
  tip: 'rgba(255, 255, 255, 0.84)',
  badge: 'rgba(34, 34, 34, 0.78)',
  badgeBack: 'rgba(34, 34, 34, 0.4)',
  black: '#000',
  dark: '#222',
  /** Over what waits beneath an alert. */
  backdrop: 'rgba(0, 0, 0, 0.4)',
  /** The same, over the canvas. */
  shade: 'rgba(79, 79, 79, 0.4)',
  toast: 'rgba(0, 0, 0, 0.9)',
  /** Below what lies on the canvas. */
  lightShadow: '0 2px 12px rgba(0, 0, 0, 0.16)',
  clear: 'transparent',
  /** The button that can't be undone. */
  danger: '#F81D1D',
  /** Texts that delete. */
  red: '#eb5757',
  signOut: '#d0271d',
  /** What was entered wrongly. */
  wrong: '#d92d20',
  unread: '#ff7a00',
  /** A thread that is resolved. */
  done: '#219653',
  /** The thread whose marker is selected. */
  active: 'rgba(70, 63, 244, 0.05)',
  /** What only test builds show. */
  debug: PHONE__APP_COLOR__,
  debugPressed: '#fff4b5',
  debugFaint: '#c2c2c2',
  debugFailed: '#ffb6c1',
} as const;

/** Texts by what they are for. */
export const textStyles = {
  /** Above what a page is about. */
  headline: { fontSize: 24, fontWeight: '600' },
  /** In the bar of a page, and above the text of an alert. */
  title: { fontSize: 18, fontWeight: '500' },
  /** Sentences to read, over several lines. */
  body: { fontSize: 16, lineHeight: 22 },
  /** One line: on buttons, in fields and lists. */
  label: { fontSize: 16 },
  note: { fontSize: 14 },
  small: { fontSize: 12 },
} as const satisfies Record<string, TextStyle>;

/** One device pixel, for lines between things. */
export const HAIRLINE = PHONE__PIXEL__;

/** The place of a page. */
export const SCREEN = { x: 0, y: 0, width: PHONE__WIDTH__, height: PHONE__HEIGHT__ };

/** What the status bar takes of the top; the system keeps it free itself on Android. */
export const STATUS_BAR = PHONE__IPHONEX__ ? 44 : PHONE__IOS__ ? 20 : 0;

/** What the bar for going home takes of the bottom. */
export const HOME_BAR = PHONE__IPHONEX__ ? 34 : 0;

/** The bar of a page, with what the status bar takes of it. */
export const BAR_HEIGHT = 44 + STATUS_BAR;
