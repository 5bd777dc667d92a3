import { Dimensions, PixelRatio, Platform } from 'react-native';

const screen = Dimensions.get('screen');
const fontScale = PixelRatio.getFontScale();

/** The screen as it was at start, in points; turning the device doesn't change it. */
export const deviceWidth = screen.width;
export const deviceHeight = screen.height;
export const dpi = PixelRatio.get();

/** Elsewhere than on iPads, the interface shrinks or grows with the screen. */
const scale = Platform.OS === 'ios' ? 1 : Math.min(deviceWidth / 1920, deviceHeight / 1080);

export const size = (points: number) => points * scale;
export const fontWithoutScale = (points: number) => points / fontScale;
/** Keeps texts at their size where the system's own text size would make them grow. */
export const font = (points: number) => Math.floor(fontWithoutScale(points)) * scale;

export const textSizes = {
  xs: font(12),
  s: font(14),
  m: font(16),
  l: font(18),
  xl: font(20),
} as const;
