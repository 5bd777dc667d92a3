/*
 * Shows the palette as round swatches in a row that wraps, followed by a button for one more
 * colour while there are fewer than MOST_COLORS. Which swatch is picked is kept by the parent: it
 * comes in as an index, and a press hands index and colour back together without changing anything
 * here. Adding is the one action that writes to the brushes' state itself, and it then picks the
 * new swatch through the same callback.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../../../i18n';
import {
  ChoiceGroup,
  IconButton,
  isReadable,
  nameOfColor,
  radius,
  space,
  Touchable,
  useAppThemeDesign,
  WHITE,
} from '../../../kit';
import { AddDynamicSvg } from '../../../kit/icons';
import { MOST_COLORS } from '../constants';
import { useBrushes, useBrushSetters } from '../state';
import { PickerTitle } from './picker-title';

interface ColorListProps {
  /** In the palette; -1 for none. */
  pickedIndex: number;
  pickIndex: (picked: { index: number; color: string }) => void;
}

/** The user's palette, and a way to more colours. */
export function ColorList({ pickedIndex, pickIndex }: ColorListProps) {
  const { themeColors } = useAppThemeDesign();
  const { colors } = useBrushes();
  const { setColors } = useBrushSetters();
  const addColor = () => {
    // With a pickedIndex of -1 the lookup gives undefined and white is added; otherwise the new
    // entry starts as a copy of the picked colour.
    const color = colors[pickedIndex] ?? WHITE;
    setColors([...colors, color]);
    // colors is still the list of this render, so its length is the place of the entry just
    // appended: after five colours the sixth has index 5.
    pickIndex({ index: colors.length, color });
  };
  return (
    <ChoiceGroup role="radiogroup">
      <PickerTitle value={T('toolbar-color-item-color')} />
      <View style={styles.colors}>
        {colors.map((color, index) => (
          <Swatch
            // biome-ignore lint/suspicious/noArrayIndexKey: a colour may be there twice.
            key={index}
            color={color}
            isPicked={index === pickedIndex}
            onPress={() => pickIndex({ index, color })}
          />
        ))}
        {colors.length < MOST_COLORS && (
          <IconButton
            Icon={AddDynamicSvg}
            label={T('toolbar-color-action', { id: 'add' })}
            fill={themeColors.fill_4}
            onPress={addColor}
          />
        )}
      </View>
    </ChoiceGroup>
  );
}

interface SwatchProps {
  color: string;
  isPicked: boolean;
  onPress: () => void;
}

function Swatch({ color, isPicked, onPress }: SwatchProps) {
  const { themeColors } = useAppThemeDesign();
  const { background_1, background_5 } = themeColors;
  // A colour that does not stand out gets a thin outline in background_5, and its ring takes that
  // shade too.
  const isSeen = isReadable(color, background_1, background_5);
  const borderColor = isSeen ? color : background_5;
  return (
    <Touchable
      role="radio"
      aria-label={nameOfColor(color)}
      aria-checked={isPicked}
      onPress={onPress}
      style={styles.swatch}
    >
      <View style={[styles.ring, isPicked && { borderWidth: 2, borderColor }]}>
        <View
          style={[
            styles.disc,
            { backgroundColor: color },
            !isSeen && { borderWidth: 1, borderColor },
          ]}
        />
      </View>
    </Touchable>
  );
}

const middle = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  colors: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.xs },
  swatch: { width: 40, height: 40, borderRadius: radius.round, ...middle },
  ring: { width: 36, height: 36, borderRadius: radius.round, ...middle },
  disc: { width: 26, height: 26, borderRadius: radius.round },
});
