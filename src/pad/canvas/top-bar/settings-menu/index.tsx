/** The settings of the board and of the canvas. */
export function CanvasSettingsDropdown(): null {
  return null;
}
