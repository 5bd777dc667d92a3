/*
 * Offers undo and redo as actions that call the native canvas directly. Whether they are enabled
 * is read from flags in the ui state, which running them doesn't change here.
 */
import { type AppState, bottomBarTestIds } from '#core';
import { canvasModule } from '#native/canvas/module';
import { isActiveBoardEditable } from '../../accessors';
import { T } from '../../i18n';
import { RedoDynamicSvg, UndoDynamicSvg } from '../../kit/icons';
import type { CanvasAction } from './canvas-action';

/**
 * Both must hold: with canUndo true on a board that can't be edited, undo stays disabled.
 */
const may = (flag: 'canUndo' | 'canRedo') => (state: AppState) =>
  state.ui[flag] && isActiveBoardEditable(state);

export const historyActions = {
  undo: {
    Icon: UndoDynamicSvg,
    testId: bottomBarTestIds.undo,
    getText: () => T('canvas-tool', { id: 'undo' }),
    isEnabled: may('canUndo'),
    run: () => canvasModule.undo(),
  },
  redo: {
    Icon: RedoDynamicSvg,
    testId: bottomBarTestIds.redo,
    getText: () => T('canvas-tool', { id: 'redo' }),
    isEnabled: may('canRedo'),
    run: () => canvasModule.redo(),
  },
} satisfies Record<string, CanvasAction>;
