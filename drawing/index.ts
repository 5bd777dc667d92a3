export { addStroke } from './ink/stroke';
export { FARTHEST, FILE_LIMIT, LONGEST_WAY, MOST_POINTS } from './limits';
export { changeAlike, textIn } from './page/change-alike';
export { draftOf } from './page/draft';
export { areHandmade } from './page/handmade';
export { imagesIn } from './page/images-in';
export { type Content, type Item, isLight, keyOf, magnetKey, strokeKey } from './page/item';
export { contentsOf, stepsToKeep } from './page/kept-work';
export type { Layers } from './page/layers';
export { type BoardSides, filling, ontoBoard } from './page/onto-board';
export { type PageChange, PageContent } from './page/page-content';
export { PageLog } from './page/page-log';
export type { PageState } from './page/page-state';
export { partsIn } from './page/parts-in';
export { type Reverse, reverseOf } from './page/reverse';
export { type ContentChange, inPortions, stepsFor } from './page/steps-for';
export { begun } from './page/update';
export { editOf, stepsOf } from './page/wire';
export { boundsOf, boundsOfAll, boundsOfMost } from './shapes/bounds';
export { groundOf, INKS, inkFor, isDark } from './shapes/color';
export { endsOf, lineBetween } from './shapes/connectors';
export {
  NO_RECT,
  type Point,
  place,
  pointsIn,
  type Rect,
  rectAround,
  scaleOf,
  seenFrom,
  sizeOf,
} from './shapes/geometry';
export { edgeOf, hits, isInside, nearestOn } from './shapes/hits';
export { holdersOf, withEndsSettled, withLines } from './shapes/joints';
export { type Mark, marksOf } from './shapes/marks';
export { pictureArea } from './shapes/picture-area';
export { pictureScale } from './shapes/picture-scale';
export {
  type Matrix,
  matrixOf,
  moved,
  type Reshape,
  reshaped,
  reshapedRect,
  STILL,
} from './shapes/reshape';
export { textFrameOf } from './shapes/text-frame';
export { directionOf } from './text/direction';
export { mergedText, type Piece, pieceBetween } from './text/merged-text';
export {
  fitInto,
  isTooLong,
  LINE_HEIGHT,
  layOut,
  type Measure,
  type TextLayout,
} from './text/text';
