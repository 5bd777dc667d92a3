/*
 * Shows a sample stroke of the brush and below it a pen and a marker to choose between. The chosen
 * one stands higher and wears the colour of the brush. Nothing is kept here: a press calls
 * `setType`, and the pens move once the caller gives back a changed brush.
 */
import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { DiyBrush } from '#core';
import { T } from '../../../i18n';
import {
  ChoiceGroup,
  clipped,
  PaintToolShadow,
  RealMarkerSvg,
  RealPenSvg,
  Touchable,
  useAppThemeDesign,
} from '../../../kit';
import { PaintToolTypes } from '../constants';
import { useSprung } from '../gliding';
import { StrokePreview } from './stroke-preview';

/**
 * The size of a pen standing upright. It is drawn lying down and turned by the `upright` style.
 */
const [PEN_WIDTH, PEN_LENGTH] = [48, 168];
/**
 * Room on either side of a pen: 48 + 2 * 7 makes a choice 62 wide, so that clipping spares the
 * shadow.
 */
const SHADOW = 7;
/** So far down each pen stands; the lower one is cut off by the edge. */
const [RISEN, SUNK] = [8, 51];

/**
 * `type` is the value stored in the brush, `id` only picks the label.
 */
const types = [
  { type: PaintToolTypes.PEN, id: 'pen', Drawing: RealPenSvg },
  { type: PaintToolTypes.MARKER, id: 'marker', Drawing: RealMarkerSvg },
] as const;

interface BrushTypePickerProps {
  brush: DiyBrush;
  setType: (type: DiyBrush['brush_type']) => void;
}

/** What the brush draws, and below it the kinds that it can be. */
export function BrushTypePicker({ brush, setType }: BrushTypePickerProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View>
      <StrokePreview brush={brush} />
      <ChoiceGroup role="radiogroup" style={styles.types}>
        {types.map(({ type, id, Drawing }) => {
          // Decides the height, the colour and what is read aloud. The thickness goes to both
          // drawings, chosen or not.
          const isChosen = brush.brush_type === type;
          return (
            <Touchable
              key={type}
              role="radio"
              feedback="none"
              aria-label={T('canvas-tool', { id })}
              aria-checked={isChosen}
              onPress={() => setType(type)}
              style={styles.type}
            >
              <Standing isRisen={isChosen}>
                <Drawing
                  editorMode
                  size={brush.thickness}
                  color={isChosen ? brush.color : undefined}
                />
              </Standing>
            </Touchable>
          );
        })}
      </ChoiceGroup>
      <View style={[styles.line, { backgroundColor: themeColors.background_2 }]} />
    </View>
  );
}

/**
 * A component of its own because each pen needs its own spring, and a hook can't be called inside
 * the `map` above.
 */
function Standing({ isRisen, children }: { isRisen: boolean; children: ReactNode }) {
  // In a choice 128 high, the risen pen shows 128 - 8 = 120 of its length and the sunk one 128 -
  // 51 = 77.
  const translateY = useSprung(isRisen ? RISEN : SUNK);
  return (
    <Animated.View style={[styles.pen, { transform: [{ translateY }] }]}>
      <PaintToolShadow style={styles.upright}>{children}</PaintToolShadow>
    </Animated.View>
  );
}

/**
 * Before it is turned, `upright` is 168 wide in a box of 48 and sticks out by 60 on both sides.
 * Turning it about its centre makes it fill the box's height of 168, so both must go on using
 * `PEN_LENGTH`.
 */
const styles = StyleSheet.create({
  types: { flexDirection: 'row', justifyContent: 'center' },
  // As wide as the pen and its shadow.
  type: { width: PEN_WIDTH + 2 * SHADOW, height: 128, alignItems: 'center', ...clipped },
  pen: {
    width: PEN_WIDTH,
    height: PEN_LENGTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  upright: { width: PEN_LENGTH, alignItems: 'center', transform: [{ rotate: '-90deg' }] },
  line: { height: 2 },
});
