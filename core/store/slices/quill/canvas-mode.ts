import { CanvasModes } from '../../../model/canvas-modes';
import type { CanvasMode } from '../../actions';

const modes: ReadonlySet<unknown> = new Set<CanvasMode>([...Object.values(CanvasModes), 'section']);
const isCanvasMode = (mode: unknown): mode is CanvasMode => modes.has(mode);

const modeActions: ReadonlySet<string> = new Set([
  'SET_CANVAS_MODE',
  'SET_PENDING_CANVAS_MODE',
  'SET_STORED_CANVAS_MODE',
]);

/** The mode that an action sets. Stored settings may hold names that are no modes any more. */
export function normalizeCanvasMode(action: { type: string; canvasMode?: unknown }): CanvasMode {
  if (!modeActions.has(action.type)) return CanvasModes.NONE;
  if (action.canvasMode === 'smart') return CanvasModes.SMART_TEXT;
  return isCanvasMode(action.canvasMode) ? action.canvasMode : CanvasModes.NONE;
}
