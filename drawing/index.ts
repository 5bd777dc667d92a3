export { boundsOf, boundsOfAll, rectAround } from './bounds';
export { groundOf, INKS, inkFor, isDark } from './color';
export { endsOf, lineBetween } from './connectors';
export {
  NO_RECT,
  type Point,
  place,
  pointsIn,
  type Rect,
  scaleOf,
  seenFrom,
  sizeOf,
} from './geometry';
export { edgeOf, hits, isInside, nearestOn } from './hits';
export { imagesIn } from './images-in';
export { type Content, type Item, isLight, keyOf, magnetKey, strokeKey } from './item';
export { holdersOf, withLines } from './joints';
export type { Layers } from './layers';
export { type Mark, marksOf } from './marks';
export { type PageChange, PageContent } from './page-content';
export { PageLog } from './page-log';
export { type Reverse, reverseOf } from './reverse';
export { type ContentChange, stepsFor } from './steps-for';
export { fitInto, LINE_HEIGHT, layOut, type Measure, type TextLayout } from './text';
export { textFrameOf } from './text-frame';
export { editOf, stepsOf } from './wire';
