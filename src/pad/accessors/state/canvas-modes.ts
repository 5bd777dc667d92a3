import { actions, CanvasModes, makePerformer, type Performing, SidePanelModes } from '#core';
import { GuestAction } from '#protocol';

/** Tools that work together with a side panel of their own, and those panels. */
export const SidePanelCanvasModes: ReadonlySet<string> = new Set([
  CanvasModes.COMMENT,
  CanvasModes.STICKER,
]);
export const CanvasSidePanelModes: ReadonlySet<string> = new Set([
  SidePanelModes.COMMENTS,
  SidePanelModes.STICKERS,
]);

/** What belongs to the pages; these panels open on the side of the page control. */
export const PagePresentSidePanelModes: ReadonlySet<string> = new Set([
  SidePanelModes.PAGES,
  SidePanelModes.PRESENTATION,
]);
export const PageLayerPresentSidePanelModes: ReadonlySet<string> = new Set([
  SidePanelModes.LAYER,
  ...PagePresentSidePanelModes,
]);

/** What others on the board are told that the user does with a tool; some tools tell nothing new. */
function guestActionOf(mode: CanvasModes): GuestAction | undefined {
  switch (mode) {
    case CanvasModes.COMMENT:
      return GuestAction.COMMENT;
    case CanvasModes.STROKE:
    case CanvasModes.MARKER:
    case CanvasModes.LASER:
    case CanvasModes.POINTLASER:
      return GuestAction.STROKE;
    case CanvasModes.ERASER:
      return GuestAction.ERASER;
    case CanvasModes.LASSO:
      return GuestAction.LASSO;
    case CanvasModes.TEXT:
    case CanvasModes.SMART_TEXT:
      return GuestAction.SMARTTEXT;
    case CanvasModes.SMART_SHAPE:
      return GuestAction.SMARTSHAPE;
    default:
      return mode.startsWith('shape/') ? GuestAction.SMARTSHAPE : undefined;
  }
}

/** Takes another tool into the hand. */
export function updateCanvasMode({ dispatch }: Performing, mode: CanvasModes): void {
  dispatch(actions.quill.setCanvasMode(mode));
  const guestAction = guestActionOf(mode);
  if (guestAction !== undefined) dispatch(actions.quill.setGuestAction(guestAction));
}

export const useUpdateCanvasMode = makePerformer(updateCanvasMode);
