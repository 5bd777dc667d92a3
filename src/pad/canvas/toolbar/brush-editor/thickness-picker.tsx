/*
 * Offers the five thicknesses as radio buttons, each with a bar that grows with the size. Nothing
 * is kept here: the chosen one is read from the brush, and a press hands the new size to the
 * parent, whose update brings the brush back changed.
 */
import { StyleSheet, View } from 'react-native';
import type { DiyBrush } from '#core';
import { T } from '../../../i18n';
import { ChoiceGroup, radius, type Thickness, Touchable, useAppThemeDesign } from '../../../kit';
import { PickerTitle } from './picker-title';

/**
 * Thickness, then width, height and corner radius of its bar: XXL is 26 by 20, S a line of 12 by
 * 2. The order is the one on the screen. The bars are only pictures, so changing them leaves the
 * strokes as they are.
 */
const bars: readonly (readonly [Thickness, number, number, number])[] = [
  ['XXL', 26, 20, radius.s],
  ['XL', 25, 12, radius.s],
  ['L', 18, 6, radius.xs],
  ['M', 14, 4, 1],
  ['S', 12, 2, 1],
];

interface ThicknessPickerProps {
  brush: DiyBrush;
  setSize: (thickness: Thickness) => void;
}

export function ThicknessPicker({ brush, setSize }: ThicknessPickerProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <ChoiceGroup role="radiogroup">
      <PickerTitle value={T('toolbar-color-item-thickness')} />
      <View style={styles.row}>
        {bars.map(([thickness, width, height, borderRadius]) => {
          const isChosen = thickness === brush.thickness;
          const backgroundColor = isChosen ? themeColors.fill_1 : themeColors.fill_4;
          return (
            <Touchable
              key={thickness}
              role="radio"
              feedback="tint"
              aria-label={T('toolbar-thickness', { id: thickness })}
              aria-checked={isChosen}
              onPress={() => setSize(thickness)}
              style={[styles.cell, isChosen && { backgroundColor: themeColors.background_2 }]}
            >
              <View style={{ width, height, borderRadius, backgroundColor }} />
            </Touchable>
          );
        })}
      </View>
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  cell: {
    width: 40,
    height: 40,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
