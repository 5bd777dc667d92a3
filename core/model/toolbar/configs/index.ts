export { modeToCanvasMode, strokeSizeToThickness } from './canvas-mode';
export {
  colorPaletteToPb,
  modeConfigsToPb,
  pbToModeConfigs,
  pbToToolbarPosition,
} from './messages';
export { configsToUpdatedTools, type ModeConfigs, modeToConfigs } from './mode-configs';
