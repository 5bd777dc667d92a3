import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makePerformer, useShallowEqualSelector } from '#core';
import { type CanvasEvents, canvasEvents } from '#native/canvas/events';
import { toSixDigits } from '../../accessors';
import { KeyboardAvoidingView, space, usePadResponsiveLayout } from '../../kit';
import { ColorEditor } from './color-editor';
import { MOST_COLORS } from './constants';
import { changePalette } from './state';

type TappedSwatch = CanvasEvents['updateColorPalette'];

const useChangePalette = makePerformer(changePalette);

/** The colours that the canvas's own menu offers, as texts that can be compared. */
function usePalette() {
  const list = useShallowEqualSelector(({ quill }) => quill.diyBrushColorList);
  return { colors: list.map(({ name }) => toSixDigits(name)), change: useChangePalette() };
}

/** The first tap on a swatch is for what is selected on the canvas, the next one for the colour. */
function useTappedSwatch() {
  const { colors, change } = usePalette();
  const [swatch, setSwatch] = useState<TappedSwatch>();
  const lastTappedIndex = useRef(-1);
  const isOpen = swatch !== undefined && swatch.index < colors.length;

  const onTap = (tapped: TappedSwatch) => {
    const { index, color } = tapped;
    const isNew = index === colors.length;
    if (index > colors.length || (isNew && index >= MOST_COLORS)) return;
    if (isNew) change([...colors, toSixDigits(color)]);
    if (index < 0) setSwatch(undefined);
    else if (isOpen || isNew || index === lastTappedIndex.current) setSwatch(tapped);
    lastTappedIndex.current = index;
  };
  const latest = useRef(onTap);
  useEffect(() => {
    latest.current = onTap;
  });
  useEffect(() => {
    const subscription = canvasEvents.addListener('updateColorPalette', (tapped) =>
      latest.current(tapped),
    );
    return () => subscription.remove();
  }, []);

  // The palette has become shorter than where it was edited.
  if (swatch && !isOpen) setSwatch(undefined);
  return { swatch: isOpen ? swatch : undefined, setSwatch, lastTappedIndex };
}

/** Changes the colours that the canvas's own menu offers, beside the tapped one. */
export function ColorPaletteEditor() {
  const { colors, change } = usePalette();
  const { swatch, setSwatch, lastTappedIndex } = useTappedSwatch();
  const place = useEditorPlace(swatch);
  const color = colors[swatch?.index ?? -1];
  if (!swatch || !color) return null;
  const close = () => setSwatch(undefined);
  return (
    <View style={styles.layer}>
      <KeyboardAvoidingView style={[styles.editor, place]}>
        <ColorEditor
          startHex={color}
          submitColor={(hex) => change(colors.with(swatch.index, hex))}
          deleteEnabled
          deleteColor={() => {
            const others = colors.toSpliced(swatch.index, 1);
            lastTappedIndex.current = others.indexOf(color);
            change(others);
            close();
          }}
          requestClose={close}
          withTheme="context"
        />
      </KeyboardAvoidingView>
    </View>
  );
}

const GAP = 9;
/** Around the canvas, where the editor doesn't stand. */
const MARGIN = 64;
const [WIDTH, HEIGHT] = [242, 338];

/** Beside the swatch where there is room, level with its upper or lower edge, and in the window. */
function useEditorPlace(swatch: TappedSwatch | undefined) {
  const { windowWidth, windowHeight, canvasWidth } = usePadResponsiveLayout();
  if (!swatch) return undefined;
  const { left, top, right, bottom } = swatch;
  const end = canvasWidth - MARGIN;
  const beside = end - right > WIDTH ? right + GAP : left - GAP - WIDTH;
  const level = windowHeight - MARGIN - top > HEIGHT ? top : bottom - HEIGHT;
  return {
    left: Math.max(space.xs, Math.min(beside, windowWidth - WIDTH - space.xs)),
    top: Math.max(space.xs, level),
  };
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  editor: { position: 'absolute' },
});
