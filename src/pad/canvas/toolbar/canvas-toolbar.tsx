/*
 * Puts the drawing tools at one edge of the canvas and runs the habits that belong to them. The
 * outer component starts the hooks for pencil, presentation, laser, settings and reports, and
 * draws the tools only outside clean mode. Drawing on the canvas, or a change of board state,
 * closes whatever stands open beside the toolbar.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCleanMode } from '#core';
import {
  PadEventNames,
  useEffectFlag,
  useOnToolbarTouchStart,
  usePresentationState,
} from '../../accessors';
import { useBusEvent } from '../../kit';
import { BrushEditor } from './brush-editor';
import { ToolModes } from './constants';
import { useCanvasSettings } from './habits/use-canvas-settings';
import { useIsToolbarUseful } from './habits/use-is-toolbar-useful';
import { useLaser } from './habits/use-laser';
import { usePencilDoubleTap } from './habits/use-pencil';
import { usePresentationTools } from './habits/use-presentation-tools';
import { useToolHistory } from './habits/use-tool-history';
import { useOpenPanel, useToolMode } from './habits/use-tool-mode';
import { useToolReport } from './habits/use-tool-report';
import { UndoRedoButtons } from './history-buttons';
import { NormalPanel, PaintPanel } from './panels';
import { ToolPopup } from './popup';
import { useToolbarSide } from './side';
import { useLayoutInfo, useLayoutInfoSetters } from './state';
import { ToolColumn } from './tool-column';
import { TourSteps } from './tour-steps';

/** Everything to draw with, at one edge of the canvas. */
export function CanvasToolbar() {
  // One history serves both the double tap of the pencil and the presentation tools. These hooks
  // stand before the check for clean mode, so they go on running when nothing is drawn.
  const history = useToolHistory();
  const { closeAll } = useLayoutInfoSetters();
  usePencilDoubleTap(history);
  usePresentationTools(history);
  useCanvasSettings();
  useLaser();
  useToolReport();
  useBusEvent(PadEventNames.CANVAS_IS_DRAWING, closeAll);
  useCloseWithBoard();
  // Whoever wants nothing but the canvas still has the pencil.
  return useCleanMode() ? null : <Tools />;
}

/** What stands open beside the toolbar is for the board that it was opened on. */
function useCloseWithBoard() {
  const { closeAll } = useLayoutInfoSetters();
  // The effect reads neither this nor isUseful; they are there only to run it again. It also runs
  // on mounting, so the toolbar starts with everything closed.
  const effectFlag = useEffectFlag();
  const isUseful = useIsToolbarUseful();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change closes it.
  useEffect(closeAll, [effectFlag, isUseful, closeAll]);
}

/**
 * Reversing the row for the right side mirrors the order of editor, column and popup, so the popup
 * stays on the inner side of the column at either edge.
 */
function Tools() {
  const side = useToolbarSide();
  const toolMode = useToolMode();
  const openPanel = useOpenPanel();
  const { presentationOn } = usePresentationState();
  const { isPopupVisible, isBrushEditorVisible } = useLayoutInfo();
  const onTouchStart = useOnToolbarTouchStart();
  const panels = useRef<View>(null);
  // Every mode but PAINT opens the normal panel, so exactly one of the two counts as open. While
  // presenting and painting, the normal panel is not there at all.
  const isPainting = toolMode === ToolModes.PAINT;
  return (
    <View
      pointerEvents="box-none"
      style={[styles.toolbar, { flexDirection: side === 'left' ? 'row' : 'row-reverse' }]}
    >
      {isBrushEditorVisible && <BrushEditor />}
      <ToolColumn>
        <View ref={panels} onTouchStart={onTouchStart} pointerEvents="box-none">
          <PaintPanel isOpen={isPainting} onOpen={() => openPanel(ToolModes.PAINT)} />
          {(!presentationOn || !isPainting) && (
            <NormalPanel isOpen={!isPainting} onOpen={() => openPanel(ToolModes.NORMAL)} />
          )}
        </View>
        <UndoRedoButtons />
        <TourSteps toolbar={panels} toolMode={toolMode} openPanel={openPanel} />
      </ToolColumn>
      {isPopupVisible && <ToolPopup />}
    </View>
  );
}

/**
 * The toolbar fills its whole parent, so its box-none matters: without it the empty parts would
 * keep touches from what lies beneath.
 */
const styles = StyleSheet.create({
  toolbar: { ...StyleSheet.absoluteFill, alignItems: 'center' },
});
