import { CanvasModes, SidePanelModes } from '#core';

/** Tools that work together with a side panel of their own, and those panels. */
export const SidePanelCanvasModes: ReadonlySet<string> = new Set([
  CanvasModes.COMMENT,
  CanvasModes.STICKER,
]);
export const CanvasSidePanelModes: ReadonlySet<string> = new Set([
  SidePanelModes.COMMENTS,
  SidePanelModes.STICKERS,
]);
