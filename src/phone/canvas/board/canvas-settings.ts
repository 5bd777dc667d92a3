import { getNativeBackgroundGrid } from '#common/canvas/background-grid';
import { CanvasModes, makeReader } from '#core';
import type { CanvasViewSettings } from '#native/canvas/view';

/** The phone only shows boards: the canvas moves, or takes comments. */
export const useCanvasSettings = makeReader(
  ({ channel: { activeBoard }, quill, team }): CanvasViewSettings => ({
    guestId: team.myGuestId,
    canvasBackgroundColor: activeBoard.backgroundColor || '#ffffff',
    canvasBackgroundGrid: getNativeBackgroundGrid(activeBoard.backgroundGrid),
    canvasMode: quill.canvasMode === CanvasModes.COMMENT ? 'kComment' : 'kMove',
  }),
);
