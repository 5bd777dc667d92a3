export { clipped } from './clipped';
export { EmptyNote } from './empty-note';
export { OverlayBorder, type OverlayBorderProps } from './overlay-border';
export { Panel, type PanelProps } from './panel';
export {
  BoardShadow,
  PaintToolShadow,
  ToolbarShadow,
  type ToolbarShadowProps,
} from './shadows';
