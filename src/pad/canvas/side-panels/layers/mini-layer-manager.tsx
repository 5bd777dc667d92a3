/** The layers of the page in a small panel that floats over the canvas. */
export function MiniLayerManager(): null {
  return null;
}
