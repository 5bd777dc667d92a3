/*
 * Draws a bar at the bottom centre with tool buttons, colours and undo and redo, as long as the
 * active board can be edited. A tap on a colour goes to the store as the stroke colour, and the
 * store's answer decides which one is marked. Beside that the palette is passed to the native
 * canvas as a base64 text of a protobuf message.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useShallowEqualSelector } from '#core';
import { canvasModule } from '#native/canvas/module';
import * as pb from '#protocol';
import { useIsActiveBoardEditable, useOnToolbarTouchStart } from '../../accessors';
import { radius, space, Touchable, useAppThemeDesign } from '../../kit';
import { CanvasActionButton, historyActions, toolActions } from '../actions';

const { select, lasso, hand, pen, marker, eraser, text, note, rectangle, line } = toolActions;
const tools = [select, lasso, hand, pen, marker, eraser, text, note, rectangle, line];

/** All that is needed to try the canvas, until its toolbar is there. */
export function ToolRow() {
  const { themeColors } = useAppThemeDesign();
  const onTouchStart = useOnToolbarTouchStart();
  // Comes after the other hooks, so that their number is the same whether the row is shown or not.
  if (!useIsActiveBoardEditable()) return null;
  return (
    <View
      style={[styles.row, { backgroundColor: themeColors.background_1 }]}
      onTouchStart={onTouchStart}
    >
      {tools.map((tool) => (
        <CanvasActionButton key={tool.testId} action={tool} />
      ))}
      <Colors />
      <CanvasActionButton action={historyActions.undo} />
      <CanvasActionButton action={historyActions.redo} />
    </View>
  );
}

function Colors() {
  const { themeColors } = useAppThemeDesign();
  const dispatch = useAppDispatch();
  const { palette, strokeColor } = useShallowEqualSelector(({ quill }) => ({
    palette: quill.diyBrushColorList,
    strokeColor: quill.strokeColor,
  }));
  // Runs on mounting and for each new palette. The canvas gets all of its colours, not only those
  // that have a button here.
  useEffect(() => {
    const configs = new pb.ToolbarConfigs().setPaletteColorsList(palette.map(({ name }) => name));
    canvasModule.setToolbarConfigs(base64Encode(configs.serializeBinary()));
  }, [palette]);
  // The colour text is the React key, so the shown ones must differ. The mark needs the very same
  // text: "#fcbd1b" doesn't match "#FCBD1B".
  return palette
    .slice(0, COLORS)
    .map(({ name }) => (
      <Touchable
        key={name}
        aria-label={name}
        onPress={() => dispatch(actions.quill.setStrokeColor(name))}
        style={[
          styles.color,
          { backgroundColor: name },
          name === strokeColor && { borderColor: themeColors.plim_blue },
        ]}
      />
    ));
}

const COLORS = 6;
const COLOR_SIDE = 24;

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
