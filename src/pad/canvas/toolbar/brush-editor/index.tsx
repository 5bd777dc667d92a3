/*
 * Lays the editor of the selected brush over the canvas and keeps it only as long as a pen or
 * marker is in the hand. The outer component finds the place beside the toolbar and handles
 * closing; the inner one joins the pickers for type, thickness and colour, and opens a second
 * panel to mix a colour. There is no draft to confirm: a choice goes straight into the shared
 * brush state, and the pickers are drawn again from there. Before each such write the edit is
 * noted, so that it can be reported once the brush has changed.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { type DiyBrush, ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { useOnToolbarTouchStart } from '../../../accessors';
import { T } from '../../../i18n';
import {
  EscapeKey,
  IconButton,
  KeyboardAvoidingView,
  Panel,
  PressArea,
  radius,
  space,
  ThemedText,
  ToolbarShadow,
  textStyles,
  useAppThemeDesign,
  useFocusInside,
  usePadResponsiveLayout,
} from '../../../kit';
import { CloseDynamicSvg, DeleteDynamicSvg } from '../../../kit/icons';
import { useClosePanel } from '../../side-panels/panel-state';
import { useBrushList } from '../brushes/use-brush-list';
import { ColorEditor } from '../color-editor';
import { otherSide, useToolbarSide } from '../side';
import { isEraser, useBrushes, useBrushSetters, useLayoutInfoSetters } from '../state';
import { BrushTypePicker } from './brush-type-picker';
import { ColorList } from './color-list';
import { ThicknessPicker } from './thickness-picker';
import { useEditReport } from './use-edit-report';

/** From the edge of the canvas: beyond a pen that is pulled out, or beside the toolbar. */
const [BESIDE_PENS, BESIDE_TOOLBAR] = [108, 72];
const WIDTH = 280;

/** Edits the brush in the hand, beside the toolbar. A tap anywhere else closes it. */
export function BrushEditor() {
  const side = useToolbarSide();
  const { closeBrushEditor } = useLayoutInfoSetters();
  useCloseWithoutPen(closeBrushEditor);
  const isMini = useToolbarPensStyle() === ToolbarPensStyles.MINIMALIST;
  const { canvasWidth } = usePadResponsiveLayout();
  // The largest offset at which the whole editor still fits with a margin of space.xs on the far
  // side. On a canvas 360 wide that is 80 less the margin, so the 108 beside realistic pens gives
  // way to it. Below zero the editor does not fit at all.
  const mostOffset = canvasWidth - WIDTH - space.xs;
  const offset = Math.min(isMini ? BESIDE_TOOLBAR : BESIDE_PENS, mostOffset);
  useRoomBesidePanel(mostOffset >= 0);
  const editors = useRef<View>(null);
  useFocusInside(editors);
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none">
      <EscapeKey onPress={closeBrushEditor} />
      <PressArea
        accessible={false}
        tabIndex={-1}
        onPress={() => {
          // A color code that was being typed counts.
          Keyboard.dismiss();
          // Closing comes second, because the field with the colour code must still be mounted
          // when the keyboard goes.
          closeBrushEditor();
        }}
        style={[StyleSheet.absoluteFill, styles.behind]}
      />
      <View
        ref={editors}
        pointerEvents="box-none"
        style={[styles.place, { [side]: offset, [otherSide(side)]: space.xs }]}
      >
        <KeyboardAvoidingView
          pointerEvents="box-none"
          style={[styles.editors, side === 'right' && styles.mirrored]}
        >
          <Editors />
        </KeyboardAvoidingView>
      </View>
    </View>
  );
}

/** Keys may take another tool meanwhile. */
function useCloseWithoutPen(close: () => void): void {
  const { isPainting, selectedBrush } = useBrushes();
  const isPenInHand = isPainting && !isEraser(selectedBrush);
  // Runs on mounting too, so an editor that is opened while the eraser is selected closes again at
  // once.
  useEffect(() => {
    if (!isPenInHand) close();
  }, [isPenInHand, close]);
}

/** A side panel that would lie over the editor makes way. */
function useRoomBesidePanel(hasRoom: boolean): void {
  const closePanel = useClosePanel();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a panel that is opened later was asked for.
  useEffect(() => {
    // Judged once, with the width at mounting; a canvas that becomes narrower later leaves the
    // panel as it is.
    if (!hasRoom) closePanel();
  }, []);
}

/** The white of dark boards is written in small letters. */
const placeIn = (colors: readonly string[], color: string) => colors.indexOf(color.toUpperCase());

function Editors() {
  const { selectedBrush, colors } = useBrushes();
  const { setSelectedBrush, setColors } = useBrushSetters();
  const noteEdit = useEditReport();
  const onTouchStart = useOnToolbarTouchStart();
  const side = useToolbarSide();
  const { windowHeight } = usePadResponsiveLayout();
  const [isColorOpen, setColorOpen] = useState(false);
  // The colour is looked up for the first render only. From then on the index is kept by hand,
  // since a colour may be in the palette twice and a search would always find the first of them.
  // It is -1 when the brush has a colour that is not in the palette.
  const [pickedIndex, setPickedIndex] = useState(placeIn(colors, selectedBrush.color));

  const edit = (changes: Partial<DiyBrush>) => {
    // Noted before the state changes: the report goes out when the effect for the old brush is
    // cleaned up, and the mark must be set by then.
    noteEdit(true);
    setSelectedBrush(changes);
  };
  return (
    <>
      <ToolbarShadow style={styles.editor} onTouchStart={onTouchStart}>
        <Panel corner={4} />
        <ScrollView
          style={{ maxHeight: windowHeight - space.m }}
          contentContainerStyle={styles.content}
        >
          <EditorHeader onDelete={() => noteEdit(false)} />
          <BrushTypePicker brush={selectedBrush} setType={(brush_type) => edit({ brush_type })} />
          <ThicknessPicker brush={selectedBrush} setSize={(thickness) => edit({ thickness })} />
          <ColorList
            pickedIndex={pickedIndex}
            pickIndex={({ index, color }) => {
              edit({ color });
              setPickedIndex(index);
              // pickedIndex is still the one from before this press, so the first press on a
              // swatch picks it and a second one opens the colour editor. With 2 picked, pressing
              // 4 only moves the ring; pressing 4 again opens. A colour that was just added has a
              // new index and therefore does not open it.
              if (index === pickedIndex) setColorOpen(true);
            }}
          />
        </ScrollView>
      </ToolbarShadow>
      {isColorOpen && (
        <View
          pointerEvents="box-none"
          style={[styles.colorEditor, side === 'left' && styles.towardsRight]}
        >
          <ColorEditor
            startHex={selectedBrush.color}
            submitColor={(color) => {
              // The test keeps out -1, which with() would count from the end, overwriting the last
              // colour of the palette. In that case only the brush takes the new colour.
              if (pickedIndex in colors) setColors(colors.with(pickedIndex, color));
              edit({ color });
            }}
            deleteEnabled={colors.length > 1}
            deleteColor={() => {
              // Filtered by index and not by value, so that a second swatch of the same colour
              // stays.
              const others = colors.filter((_, index) => index !== pickedIndex);
              noteEdit(true);
              setColors(others);
              // The brush keeps its colour though the swatch is gone, so its place is searched
              // again in the shorter list. If the first and third swatch are the same red and the
              // first is deleted, the other one is now found at 1; without a twin the result is -1
              // and no swatch is picked.
              setPickedIndex(placeIn(others, selectedBrush.color));
              setColorOpen(false);
            }}
            requestClose={() => setColorOpen(false)}
          />
        </View>
      )}
    </>
  );
}

function EditorHeader({ onDelete }: { onDelete: () => void }) {
  const { themeColors } = useAppThemeDesign();
  const { brushesCount, selectedBrush } = useBrushes();
  const { remove } = useBrushList();
  const { closeBrushEditor } = useLayoutInfoSetters();
  const { fill_1, fill_4, background_2 } = themeColors;
  return (
    <View style={styles.header}>
      <ThemedText
        role="heading"
        value={T('toolbar-edit-pen')}
        style={[styles.title, { color: fill_1 }]}
      />
      <View style={[styles.tag, { backgroundColor: background_2 }]}>
        <ThemedText value="Beta" style={[textStyles.small, { color: fill_1 }]} />
      </View>
      <View style={styles.gap} />
      {brushesCount > 2 && (
        <>
          <IconButton
            Icon={DeleteDynamicSvg}
            label={T('toolbar-edit-pen-action', { id: 'delete' })}
            fill={fill_4}
            onPress={() => {
              // Removing the brush sets off the pending report. The mark is cleared first, or a
              // deleted brush would also be reported as edited.
              onDelete();
              remove(selectedBrush.id);
              closeBrushEditor();
            }}
          />
          <IconButton
            Icon={CloseDynamicSvg}
            label={T('toolbar-edit-pen-action', { id: 'close' })}
            fill={fill_4}
            onPress={closeBrushEditor}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  behind: { cursor: 'auto' },
  place: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  editors: { flexDirection: 'row', alignItems: 'flex-end', gap: space.m },
  mirrored: { flexDirection: 'row-reverse' },
  editor: { width: WIDTH, borderRadius: radius.s },
  /** Lies over the other editor where there is no room beside it. */
  colorEditor: { flexShrink: 1, alignItems: 'flex-start' },
  towardsRight: { alignItems: 'flex-end' },
  content: { padding: space.l },
  header: { height: 32, flexDirection: 'row', alignItems: 'center', marginRight: -space.xs },
  title: { ...textStyles.label, fontWeight: '500' },
  tag: { marginLeft: space.xs, paddingHorizontal: space.xs, borderRadius: radius.round },
  gap: { flex: 1 },
});
