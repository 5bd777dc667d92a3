import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CanvasModes, ToolbarPensStyles, useCleanMode, useToolbarPensStyle } from '#core';
import {
  PadEventNames,
  SidePanelCanvasModes,
  useCanvasMode,
  useOnToolbarTouchStart,
  usePresentationState,
  useUpdateCanvasMode,
} from '../../accessors';
import { space, useAppThemeDesign, useBusEvent } from '../../kit';
import { BrushEditor } from './brush-editor';
import { PaintToolList, useRailSlots } from './brushes/rail';
import { middleOf, railHeight } from './brushes/rail-slots';
import {
  BrushAdditionCanvasModes,
  BrushCanvasModes,
  DIVIDER_HEIGHT,
  ITEM_SIZE,
  ToolModes,
} from './constants';
import { Gliding } from './gliding';
import { useCanvasSettings } from './habits/use-canvas-settings';
import { useLaser } from './habits/use-laser';
import { usePencilDoubleTap } from './habits/use-pencil';
import { usePresentationTools } from './habits/use-presentation-tools';
import { useToolHistory } from './habits/use-tool-history';
import { useToolReport } from './habits/use-tool-report';
import { UndoRedoButtons } from './history-buttons';
import { middleOfItem, ToolList, useItemInHand, useOfferedTools } from './normal-tools/tool-list';
import { ToolPopup } from './popup';
import { useToolbarSide } from './side';
import { Slider } from './slider';
import { useBrushes, useBrushSetters, useLayoutInfo, useLayoutInfoSetters } from './state';
import { ToolPanel } from './tool-panel';

/** Everything to draw with, at one edge of the canvas. */
export function CanvasToolbar() {
  const history = useToolHistory();
  const { closeAll } = useLayoutInfoSetters();
  usePencilDoubleTap(history);
  usePresentationTools(history);
  useCanvasSettings();
  useLaser();
  useToolReport();
  useBusEvent(PadEventNames.CANVAS_IS_DRAWING, closeAll);
  // Whoever wants nothing but the canvas still has the pencil.
  return useCleanMode() ? null : <Tools />;
}

/** The panel of the tool in the hand. Some tools are in both, and change nothing. */
function useToolMode(): ToolModes {
  const { canvasMode } = useCanvasMode();
  const [toolMode, setToolMode] = useState<ToolModes>(ToolModes.NORMAL);
  const isInBoth =
    canvasMode === CanvasModes.NONE ||
    SidePanelCanvasModes.has(canvasMode) ||
    BrushAdditionCanvasModes.has(canvasMode);
  const own = BrushCanvasModes.has(canvasMode) ? ToolModes.PAINT : ToolModes.NORMAL;
  if (!isInBoth && own !== toolMode) setToolMode(own);
  return isInBoth ? toolMode : own;
}

function Tools() {
  const side = useToolbarSide();
  const toolMode = useToolMode();
  const { presentationOn } = usePresentationState();
  const { isPopupVisible, isBrushEditorVisible } = useLayoutInfo();
  const onTouchStart = useOnToolbarTouchStart();
  const isPainting = toolMode === ToolModes.PAINT;
  return (
    <View
      pointerEvents="box-none"
      style={[styles.toolbar, { flexDirection: side === 'left' ? 'row' : 'row-reverse' }]}
    >
      {isBrushEditorVisible && <BrushEditor />}
      <View style={styles.column} pointerEvents="box-none">
        <View onTouchStart={onTouchStart} pointerEvents="box-none">
          <PaintPanel isOpen={isPainting} />
          {(!presentationOn || !isPainting) && <NormalPanel isOpen={!isPainting} />}
        </View>
        <UndoRedoButtons />
      </View>
      {isPopupVisible && <ToolPopup />}
    </View>
  );
}

/** Room under the last tool of the paint panel. */
const BELOW_TOOLS = 6;

function PaintPanel({ isOpen }: { isOpen: boolean }) {
  const { selectedBrush, brushes, isPainting } = useBrushes();
  const { applyPaintToolById } = useBrushSetters();
  const { closeAll } = useLayoutInfoSetters();
  const { themeColors } = useAppThemeDesign();
  const { upper } = useOfferedTools();
  const slots = useRailSlots();
  const isMini = useToolbarPensStyle() === ToolbarPensStyles.MINIMALIST;
  const itemInHand = useItemInHand();

  const top = space.s + railHeight(slots) + ITEM_SIZE;
  const place = brushes.findIndex(({ id }) => id === selectedBrush.id);
  const middle = middleOfItem(upper, itemInHand);
  const ofItem = middle === undefined ? undefined : top + DIVIDER_HEIGHT + middle;
  // A realistic brush that is in the hand comes out by itself.
  const ofBrush = isPainting && isMini ? space.s + middleOf(slots, place) : undefined;
  return (
    <ToolPanel
      mode={ToolModes.PAINT}
      isOpen={isOpen}
      openHeight={top + DIVIDER_HEIGHT + ITEM_SIZE * upper.length + BELOW_TOOLS}
      onOpen={() => {
        closeAll();
        applyPaintToolById(selectedBrush.id);
      }}
      overhang={
        <View style={styles.rail} pointerEvents="box-none">
          <PaintToolList />
        </View>
      }
    >
      <Slider middle={ofItem ?? ofBrush} />
      <Gliding y={top} style={styles.tools}>
        <View style={[styles.divider, { backgroundColor: themeColors.border_3 }]} />
        <ToolList items={upper} />
      </Gliding>
    </ToolPanel>
  );
}

function NormalPanel({ isOpen }: { isOpen: boolean }) {
  const { closeAll } = useLayoutInfoSetters();
  const updateCanvasMode = useUpdateCanvasMode();
  const { lower } = useOfferedTools();
  const middle = middleOfItem(lower, useItemInHand());
  return (
    <ToolPanel
      mode={ToolModes.NORMAL}
      isOpen={isOpen}
      openHeight={ITEM_SIZE * lower.length + 2 * space.s}
      onOpen={() => {
        closeAll();
        updateCanvasMode(CanvasModes.POINTER_SELECT);
      }}
    >
      <View style={styles.lower}>
        <ToolList items={lower} />
      </View>
      <Slider middle={middle === undefined ? undefined : middle + space.s} />
    </ToolPanel>
  );
}

const styles = StyleSheet.create({
  toolbar: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  column: { margin: space.xxs, alignItems: 'center' },
  rail: { marginTop: space.s - space.hair },
  tools: { left: space.hair },
  lower: { paddingVertical: space.s, paddingHorizontal: space.hair },
  divider: {
    width: 24,
    height: 2,
    marginVertical: (DIVIDER_HEIGHT - 2) / 2,
    alignSelf: 'center',
  },
});
