// Nothing is laid out by these any more; `textStyles`, `space` and `useWindowSize` took their place.

import { deviceHeight, deviceWidth, dpi, size, textSizes } from './sizes';

/** @deprecated Take `PixelRatio` of the toolkit. */
export const dpToPx = (points: number) => points * dpi;
/** @deprecated Take `PixelRatio` of the toolkit. */
export const pxToDp = (pixels: number) => pixels / dpi;
/** @deprecated Take `useWindowSize`. */
export const deviceWidthPx = dpToPx(deviceWidth);
/** @deprecated Take `useWindowSize`. */
export const deviceHeightPx = dpToPx(deviceHeight);
/** @deprecated Take `useWindowSize`. */
export const worldWidth = 3 * deviceWidth;
/** @deprecated Take `useWindowSize`. */
export const worldHeight = 3 * deviceHeight;
/** @deprecated Take `usePadResponsiveLayout`. */
export const HALF_SCREEN_WIDTH = size(955);
/** @deprecated Take `usePadResponsiveLayout`. */
export const TWO_THIRDS_WIDTH = size(1259);
/** @deprecated Interfaces keep to points. */
export const reverse = (points: number) => points / size(1);
/** @deprecated Take `textStyles.small`. */
export const S_FONT_SIZE = textSizes.xs;
/** @deprecated Take `textStyles.label`. */
export const M_FONT_SIZE = textSizes.m;
/** @deprecated Take `textStyles`. */
export const L_FONT_SIZE = textSizes.l;
/** @deprecated Take `textStyles.title`. */
export const XL_FONT_SIZE = textSizes.xl;
