import { StyleSheet, View } from 'react-native';
import { fixedColors, GRAY_2, radius, WHITE } from '../theme';

/** How a switch looks. What it stands in is pressed as a whole. */
export const SwitchMark = ({ isOn }: { isOn: boolean }) => (
  <View style={[styles.track, isOn && styles.on]}>
    <View style={styles.thumb} />
  </View>
);

const EDGE = 2;

const styles = StyleSheet.create({
  track: {
    flexShrink: 0,
    width: 36,
    height: 22,
    padding: EDGE,
    borderRadius: radius.round,
    backgroundColor: GRAY_2,
  },
  on: { alignItems: 'flex-end', backgroundColor: fixedColors.switchedOn },
  thumb: { width: 18, height: 18, borderRadius: radius.round, backgroundColor: WHITE },
});
