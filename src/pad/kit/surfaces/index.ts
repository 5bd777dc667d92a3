export { clipped } from './clipped';
export { EmptyNote } from './empty-note';
export { OverlayBorder } from './overlay-border';
export { Panel } from './panel';
export {
  BoardShadow,
  PaintToolShadow,
  ToolbarShadow,
} from './shadows';
