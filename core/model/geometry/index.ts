export { Point } from './point';
export { Rect } from './rect';
