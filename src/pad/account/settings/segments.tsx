/*
 * Draws a row of equally wide buttons of which one is marked as chosen. It keeps no state: the
 * caller passes the chosen name and gets the pressed one through onChoose, even when that one is
 * chosen already.
 */
import { StyleSheet } from 'react-native';
import {
  ChoiceGroup,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';

interface SegmentsProps<Name extends string> {
  /**
   * Each name is both the key and the text on screen, so names must differ and come already worded
   * for the user.
   */
  names: readonly Name[];
  chosen: Name;
  onChoose: (name: Name) => void;
}

/** Switches between the halves of a screen. */
export function Segments<Name extends string>({ names, chosen, onChoose }: SegmentsProps<Name>) {
  const { themeColors, themeStyles } = useAppThemeDesign();
  return (
    <ChoiceGroup
      role="radiogroup"
      style={[styles.segments, { backgroundColor: themeColors.background_2 }]}
    >
      {names.map((name) => (
        <Touchable
          key={name}
          role="radio"
          aria-checked={name === chosen}
          onPress={() => onChoose(name)}
          style={[styles.segment, name === chosen && themeStyles.modal]}
        >
          <ThemedText value={name} style={[textStyles.label, name === chosen && styles.chosen]} />
        </Touchable>
      ))}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  segments: { height: 48, flexDirection: 'row', padding: space.xxs, borderRadius: radius.s },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: radius.s },
  chosen: { fontWeight: '500' },
});
