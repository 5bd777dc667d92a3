/** Changes the colours that the canvas's own menu offers. */
export function ColorPaletteEditor(): null {
  return null;
}
