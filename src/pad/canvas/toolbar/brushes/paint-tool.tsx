/*
 * Draws a brush of the toolbar and decides what a tap on it does. The style of the toolbar and the
 * type of the brush select the drawing; a realistic one is wrapped so that it slides in and out, a
 * small one stands still. Whether the brush is in the hand comes from the shared brush state and
 * steers both the sliding and the meaning of the next tap. The plain drawing is exported as well,
 * so that a brush can be pictured without being pressable.
 */
import { type ReactNode, type RefObject, useRef } from 'react';
import { Animated, StyleSheet, type View } from 'react-native';
import { type DiyBrush, ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { T } from '../../../i18n';
import {
  MiniEraserSvg,
  MiniMarkerSvg,
  MiniPenSvg,
  RealEraserSvg,
  RealMarkerSvg,
  RealPenSvg,
  space,
  Touchable,
} from '../../../kit';
import { ITEM_SIZE, PaintToolTypes, ToolPopupModes } from '../constants';
import { useSprung } from '../gliding';
import { outward, useToolbarSide } from '../side';
import { isEraser, useBrushes, useBrushSetters, useLayoutInfoSetters } from '../state';

/** A realistic pen lies across the toolbar: so far it is pushed in, or pulled out. */
const [PUSHED_IN, PULLED_OUT] = [-44, 4];
const PEN_LENGTH = 112;

/**
 * Looked up by style, then by type, with no fallback: a new style or type needs its entry here
 * before a brush can have it.
 */
const drawings = {
  [ToolbarPensStyles.REALISTIC]: {
    [PaintToolTypes.ERASER]: RealEraserSvg,
    [PaintToolTypes.PEN]: RealPenSvg,
    [PaintToolTypes.MARKER]: RealMarkerSvg,
  },
  [ToolbarPensStyles.MINIMALIST]: {
    [PaintToolTypes.ERASER]: MiniEraserSvg,
    [PaintToolTypes.PEN]: MiniPenSvg,
    [PaintToolTypes.MARKER]: MiniMarkerSvg,
  },
} as const;

export function BrushDrawing({ brush, style }: { brush: DiyBrush; style: ToolbarPensStyles }) {
  const Drawing = drawings[style][brush.brush_type];
  return <Drawing size={brush.thickness} color={brush.color} />;
}

const names = {
  [PaintToolTypes.ERASER]: 'eraser',
  [PaintToolTypes.PEN]: 'pen',
  [PaintToolTypes.MARKER]: 'marker',
} as const;

interface PaintToolProps {
  brush: DiyBrush;
  height: number;
  isDragged: boolean;
}

/** A brush in the toolbar. A tap takes it; the next one opens what can be done with it. */
export function PaintTool({ brush, height, isDragged }: PaintToolProps) {
  const style = useToolbarPensStyle();
  const { isPainting, selectedBrush } = useBrushes();
  const view = useRef<View>(null);
  // The selected brush is remembered while another tool is in use. isPainting is then false, so a
  // tap takes the brush up again instead of opening its editor.
  const isInHand = isPainting && brush.id === selectedBrush.id;
  const onPress = useBrushPress(brush, isInHand, view);
  const isReal = style !== ToolbarPensStyles.MINIMALIST;
  const tool = (
    <Touchable
      ref={view}
      feedback="none"
      aria-label={T('canvas-tool', { id: names[brush.brush_type] })}
      aria-current={isInHand || undefined}
      testID={`canvas_toolbar_brush_${names[brush.brush_type]}`}
      onPress={onPress}
      style={[isReal ? styles.real : styles.mini, { height }]}
    >
      <BrushDrawing brush={brush} style={style} />
    </Touchable>
  );
  // A dragged brush is pulled out like the one in the hand, even if another is selected.
  return isReal ? <Lying isOut={isInHand || isDragged}>{tool}</Lying> : tool;
}

/** Points onto the canvas from either side, and is pulled out there. */
function Lying({ isOut, children }: { isOut: boolean; children: ReactNode }) {
  const direction = outward(useToolbarSide());
  const offset = useSprung(isOut ? PULLED_OUT : PUSHED_IN);
  // The same factor turns the way and mirrors the drawing: where it is -1, the -44 of a pushed-in
  // pen becomes 44.
  const translateX = Animated.multiply(offset, direction);
  return (
    <Animated.View style={{ transform: [{ translateX }, { scaleX: direction }] }}>
      {children}
    </Animated.View>
  );
}

function useBrushPress(brush: DiyBrush, isInHand: boolean, view: RefObject<View | null>) {
  const { applyPaintToolById } = useBrushSetters();
  const { togglePopup, toggleBrushEditor, closeAll } = useLayoutInfoSetters();
  return () => {
    // isInHand is the value of the last render, so the tap that takes a brush never opens
    // anything; it closes what was open for the brush before. Only the next tap opens the popup of
    // the eraser, which is placed by the view, or toggles the editor of a pen.
    if (!isInHand) {
      applyPaintToolById(brush.id);
      closeAll();
    } else if (isEraser(brush)) togglePopup(view, ToolPopupModes.ERASER);
    else toggleBrushEditor();
  };
}

const styles = StyleSheet.create({
  mini: {
    width: ITEM_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  real: {
    width: PEN_LENGTH + space.s,
    paddingVertical: space.xxs,
    // A pen that is pushed in can be hit as far as its panel goes.
    paddingRight: space.s,
    marginRight: -space.s,
  },
});
