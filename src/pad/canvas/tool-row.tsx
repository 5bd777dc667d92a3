/*
 * Draws a row that floats over the bottom of the canvas, with tools, colours, undo and redo. The
 * brush belongs to the caller: a press on a tool or colour hands a complete new brush to
 * `onChange`. Undo and redo go straight to the native canvas, while the store says whether they
 * are possible. The palette comes from the store as well and is passed on to the native side.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShallowEqualSelector } from '#core';
import { canvasModule } from '#native/canvas/module';
import type { NativeCanvasMode } from '#native/canvas/view';
import * as pb from '#protocol';
import { T } from '../i18n';
import { IconButton, radius, space, Touchable, useAppThemeDesign } from '../kit';
import {
  EraserDynamicSvg,
  type IconView,
  LassoDynamicSvg,
  LineDynamicSvg,
  MarkerDynamicSvg,
  NoteDynamicSvg,
  PanDynamicSvg,
  PenDynamicSvg,
  RedoDynamicSvg,
  SelectDynamicSvg,
  ShapeDynamicSvg,
  TextDynamicSvg,
  UndoDynamicSvg,
} from '../kit/icons';

/**
 * Mode and colour are chosen apart: a press replaces one and keeps the other.
 */
export interface Brush {
  readonly mode: NativeCanvasMode;
  readonly color: string;
}

/**
 * Each entry has the native mode, the id for its label and the icon, in the order of display. The
 * mode is also the React key and marks the chosen tool, so it may occur only once.
 */
const tools = [
  ['kSelect', 'select', SelectDynamicSvg],
  ['kLasso', 'lasso', LassoDynamicSvg],
  ['kPan', 'hand', PanDynamicSvg],
  ['kPen', 'pen', PenDynamicSvg],
  ['kMarker', 'marker', MarkerDynamicSvg],
  ['kEraser', 'eraser', EraserDynamicSvg],
  ['kText', 'text', TextDynamicSvg],
  ['kPostIt', 'note', NoteDynamicSvg],
  ['kShapeRectangle', 'shape', ShapeDynamicSvg],
  ['kShapeLine', 'line', LineDynamicSvg],
] as const satisfies readonly (readonly [NativeCanvasMode, string, IconView])[];

interface ToolRowProps {
  brush: Brush;
  onChange: (brush: Brush) => void;
}

/** All that is needed to try the canvas, until its toolbar is there. */
export function ToolRow({ brush, onChange }: ToolRowProps) {
  const { themeColors } = useAppThemeDesign();
  // Without a step to undo or redo, the button is disabled and takes a colour of its own.
  const { canUndo, canRedo } = useShallowEqualSelector(({ ui }) => ui);
  // The `name` of an entry is itself the colour: it is used as background, as label and as
  // `brush.color`.
  const palette = useShallowEqualSelector(({ quill }) => quill.diyBrushColorList);
  // Runs after the first drawing and whenever the palette becomes another. It sends all the
  // colours, not just those that the row has room for.
  useEffect(() => {
    const configs = new pb.ToolbarConfigs().setPaletteColorsList(palette.map(({ name }) => name));
    // The native module gets the serialized message as base64 text.
    canvasModule.setToolbarConfigs(base64Encode(configs.serializeBinary()));
  }, [palette]);
  return (
    <View style={[styles.row, { backgroundColor: themeColors.background_1 }]}>
      {tools.map(([mode, id, Icon]) => (
        <IconButton
          key={mode}
          Icon={Icon}
          label={T('home-tool', { id })}
          aria-selected={mode === brush.mode}
          fill={mode === brush.mode ? themeColors.plim_blue : undefined}
          onPress={() => onChange({ ...brush, mode })}
        />
      ))}
      {palette.slice(0, COLORS).map(({ name }) => (
        <Touchable
          key={name}
          aria-label={name}
          onPress={() => onChange({ ...brush, color: name })}
          style={[
            styles.color,
            { backgroundColor: name },
            name === brush.color && { borderColor: themeColors.plim_blue },
          ]}
        />
      ))}
      <IconButton
        Icon={UndoDynamicSvg}
        label={T('home-tool', { id: 'undo' })}
        disabled={!canUndo}
        fill={canUndo ? undefined : themeColors.fill_3}
        onPress={() => canvasModule.undo()}
      />
      <IconButton
        Icon={RedoDynamicSvg}
        label={T('home-tool', { id: 'redo' })}
        disabled={!canRedo}
        fill={canRedo ? undefined : themeColors.fill_3}
        onPress={() => canvasModule.redo()}
      />
    </View>
  );
}

/**
 * With a palette of nine, the first six are shown and the last three can't be chosen here.
 */
const COLORS = 6;
const COLOR_SIDE = 24;

/**
 * The border of a colour has its width even when transparent; choosing one only tints it, so
 * nothing in the row moves.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    bottom: space.m,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    padding: space.xxs,
    borderRadius: radius.m,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12), 0 1px 3px rgba(0, 0, 0, 0.08)',
  },
  color: {
    width: COLOR_SIDE,
    height: COLOR_SIDE,
    borderRadius: radius.round,
    borderWidth: 2,
    borderColor: 'transparent',
  },
});
