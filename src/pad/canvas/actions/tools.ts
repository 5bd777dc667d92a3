/*
 * Makes one action for each canvas tool. All of them come from takeTool, which adds the text, the
 * check whether the tool is in use and the change of mode to an icon, a test id and perhaps a
 * shortcut. The mode in the state is the single record of the tool in use, so nothing is
 * remembered here.
 */
import { CanvasModes, toolbarTestIds } from '#core';
import { updateCanvasMode } from '../../accessors';
import { T } from '../../i18n';
import * as icons from '../../kit/icons';
import type { CanvasAction } from './canvas-action';

/**
 * Follows the ids that T accepts for tools, so a misspelt one doesn't compile.
 */
type ToolText = Parameters<typeof T<'canvas-tool'>>[1]['id'];
/**
 * What a tool must bring along itself. The shortcut may be missing, as it is for hand, text and
 * line.
 */
type Tool = Pick<CanvasAction, 'Icon' | 'testId' | 'shortcut'>;

const takeTool = (mode: CanvasModes, id: ToolText, tool: Tool): CanvasAction => ({
  ...tool,
  getText: () => T('canvas-tool', { id }),
  // Compares with the one mode in the state, so taking a tool needs no step to switch off the
  // last: once the mode is ERASER, the eraser answers true and the pen false.
  isOn: ({ quill }) => quill.canvasMode === mode,
  // Taking a tool that is in the hand already asks for the same mode again; it doesn't put the
  // tool down here.
  run: (store) => updateCanvasMode(store, mode),
});

/** Each takes a tool into the hand. */
export const toolActions = {
  select: takeTool(CanvasModes.POINTER_SELECT, 'select', {
    Icon: icons.SelectDynamicSvg,
    testId: toolbarTestIds.select,
    shortcut: 'v',
  }),
  hand: takeTool(CanvasModes.POINTER_PAN, 'hand', {
    Icon: icons.HandDynamicSvg,
    testId: 'canvas_toolbar_hand',
  }),
  lasso: takeTool(CanvasModes.LASSO, 'lasso', {
    Icon: icons.LassoDynamicSvg,
    testId: toolbarTestIds.lasso,
    shortcut: 'l',
  }),
  pen: takeTool(CanvasModes.STROKE, 'pen', {
    Icon: icons.PenDynamicSvg,
    testId: toolbarTestIds.pen,
    shortcut: 'p',
  }),
  marker: takeTool(CanvasModes.MARKER, 'marker', {
    Icon: icons.MarkerDynamicSvg,
    testId: toolbarTestIds.marker,
    shortcut: 'm',
  }),
  eraser: takeTool(CanvasModes.ERASER, 'eraser', {
    Icon: icons.EraserDynamicSvg,
    testId: toolbarTestIds.eraser,
    shortcut: 'e',
  }),
  text: takeTool(CanvasModes.TEXT, 'text', {
    Icon: icons.TextDynamicSvg,
    testId: toolbarTestIds.text,
  }),
  note: takeTool(CanvasModes.POST_IT, 'note', {
    Icon: icons.NoteDynamicSvg,
    testId: toolbarTestIds.postit,
    shortcut: 'n',
  }),
  rectangle: takeTool(CanvasModes.SHAPE_RECTANGLE, 'rectangle', {
    Icon: icons.ShapeDynamicSvg,
    testId: toolbarTestIds[CanvasModes.SHAPE_RECTANGLE],
    shortcut: 'r',
  }),
  ellipse: takeTool(CanvasModes.SHAPE_ELLIPSE, 'ellipse', {
    Icon: icons.ShapeDynamicSvg,
    testId: toolbarTestIds[CanvasModes.SHAPE_ELLIPSE],
    shortcut: 'o',
  }),
  line: takeTool(CanvasModes.SHAPE_LINE, 'line', {
    Icon: icons.LineDynamicSvg,
    testId: toolbarTestIds[CanvasModes.SHAPE_LINE],
  }),
} satisfies Record<string, CanvasAction>;
