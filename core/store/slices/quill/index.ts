/*
 * Joins the page, frame, layer and tool cases into one slice over a single QuillState, so a case
 * from one group may change fields that another group also uses, as the page cases do with frames.
 */
import { change, slice } from '../../slice';
import { frameCases } from './frames';
import { layerCases } from './layers';
import { pageCases } from './pages';
import { initialQuillState } from './state';
import { toolCases } from './tools';

export { normalizeCanvasMode } from './canvas-mode';
export type { QuillState } from './state';

export const quillSlice = slice(initialQuillState, {
  ...pageCases,
  ...frameCases,
  ...layerCases,
  ...toolCases,
  /** The next user finds the pen as it was left. */
  SET_AUTH_IDLE: (state) => {
    const { strokeColor, strokeSize, eraserSize } = state;
    return change(state, { ...initialQuillState, strokeColor, strokeSize, eraserSize });
  },
});
