import type { Rect } from './geometry';

/** A picture of something long gets narrower before it is so many times as high as it should be wide. */
const HIGHEST = 4;

/** The pixels for each unit of the page in a picture of an area that should be so wide. */
export const pictureScale = ({ left, top, right, bottom }: Rect, width: number): number =>
  Math.min(width / Math.max(right - left, 1), (HIGHEST * width) / Math.max(bottom - top, 1));
