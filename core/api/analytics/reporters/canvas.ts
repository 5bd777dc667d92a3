/*
 * Turns what people do on a canvas into analytics events. Most reporters come from
 * `actionReporter`, whose picking function copies named fields, so that whatever else the caller's
 * object holds stays behind. Brush, layer and tool reports are logged as well; those on magnets,
 * pages, stickers and zoom are only sent.
 */
import { CanvasModes } from '../../../model/canvas-modes';
import { actionReporter, report, reportAndLog } from './report';

interface OnPage {
  boardId?: string;
  pageId?: string;
}

interface Brush {
  id: number;
  type: string;
  color?: string;
  stroke?: string | number;
}

/**
 * A type without an entry here becomes undefined, and the event then goes out without `type`.
 * `toolNames` goes by the keys of `CanvasModes` instead, so the two maps can name one mode
 * differently.
 */
const brushTypes: ReadonlyMap<string, string> = new Map([
  [CanvasModes.STROKE, 'PEN'],
  [CanvasModes.MARKER, 'MARKER'],
]);

export const brushReporter = actionReporter(
  'BrushAction',
  { createBrush: 'CREATE', deleteBrush: 'DELETE', editBrush: 'EDIT' },
  ({ id, type, color, stroke }: Brush) => ({ stroke, color, type: brushTypes.get(type), id }),
  (event, properties) => reportAndLog('brushReporter', event, properties),
);

/**
 * Layer events carry the action alone, so they don't tell which layer or board was meant.
 */
const reportLayer = (action: string) => reportAndLog('layerReporter', 'Layer', { action });

export const layerReporter = {
  openLayerEntrance: () => reportLayer('OPEN_LAYER_ENTRANCE'),
  addLayer: () => reportLayer('ADD_LAYER'),
  activateLayer: () => reportLayer('ACTIVATE_LAYER'),
  deleteLayer: () => reportLayer('DELETE_LAYER'),
  duplicateLayer: () => reportLayer('DUPLICATE_LAYER'),
  // The flag only picks the action and is not sent: `true` gives `SHOW_LAYER`, `false` gives
  // `HIDE_LAYER`.
  changeLayerVisible: (visible: boolean) => reportLayer(visible ? 'SHOW_LAYER' : 'HIDE_LAYER'),
  changeLayerLocked: (locked: boolean) => reportLayer(locked ? 'LOCK_LAYER' : 'UNLOCK_LAYER'),
};

/**
 * Adds no action and picks no fields: the caller's properties are the whole event, names included.
 */
export const magnetReporter = {
  report: (properties: object) => report('Magnet', properties),
};

interface PageAction extends OnPage {
  updateField?: string;
  viewType?: string;
  position?: string;
}

export const pageReporter = actionReporter(
  'Page',
  {
    openSidePanel: 'OPEN_SIDEPANEL',
    closeSidePanel: 'CLOSE_SIDEPANEL',
    openCardView: 'OPEN_CARDVIEW',
    updatePage: 'UPDATE_PAGE',
    deletePage: 'DELETE_PAGE',
    addPage: 'ADD_PAGE',
    duplicatePage: 'DUPLICATE_PAGE',
    switchPage: 'SWITCH_PAGE',
  },
  ({ boardId, pageId, updateField, viewType, position }: PageAction) => ({
    boardId,
    pageId,
    updateField,
    viewType,
    position,
  }),
);

interface StickerAction extends OnPage {
  stickerType?: string;
  attachedMagnetId?: string;
}

export const stickerReporter = actionReporter(
  'Sticker',
  {
    panelOpen: 'OPEN_STICKER_PANEL',
    add: 'ADD_STICKER',
    remove: 'REMOVE_STICKER',
    update: 'UPDATE_STICKER',
    filter: 'FILTER_DISPLAY',
  },
  ({ boardId, pageId, stickerType, attachedMagnetId }: StickerAction) => ({
    boardId,
    pageId,
    stickerType,
    attachedMagnetId,
  }),
);

/** The reports call every tool by the name of its canvas mode. */
const toolNames: ReadonlyMap<string, string> = new Map([
  ...Object.entries(CanvasModes).map(([name, mode]) => [mode, name] as const),
  ['section', 'SECTION'],
]);

/**
 * Written by hand because the mode has to be translated first: `pen/marker` is sent as `MARKER`.
 * For a mode that `toolNames` lacks, the event has no `toolName`.
 */
export const toolReporter = {
  switchTool: ({ canvasMode, brushId }: { canvasMode: string; brushId?: number }) =>
    reportAndLog('toolReporter', 'SwitchTool', {
      action: 'SWITCH_TOOL',
      toolName: toolNames.get(canvasMode),
      brushId,
    }),
};

export const zoomReporter = actionReporter(
  'ZoomLevel',
  {
    zoomOut: 'ZOOM_OUT',
    zoomIn: 'ZOOM_IN',
    zoomTo100: 'ZOOM_TO_100',
    zoomToPrev: 'ZOOM_TO_PREV',
    zoomToFit: 'ZOOM_TO_FIT',
    zoomLock: 'ZOOM_LOCK',
  },
  ({ boardId, pageId, lock }: OnPage & { lock?: boolean }) => ({ boardId, pageId, lock }),
);
