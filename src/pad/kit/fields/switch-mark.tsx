/*
 * Draws a switch from its props alone, without state or a press handler.
 */
import { StyleSheet, View } from 'react-native';
import { fixedColors, GRAY_2, radius, WHITE } from '../theme';

interface SwitchMarkProps {
  isOn: boolean;
  onColor?: string;
  offColor?: string;
}

/** How a switch looks. What it stands in is pressed as a whole. */
export const SwitchMark = ({
  isOn,
  onColor = fixedColors.switchedOn,
  offColor = GRAY_2,
}: SwitchMarkProps) => (
  <View style={[styles.track, isOn && styles.on, { backgroundColor: isOn ? onColor : offColor }]}>
    <View style={styles.thumb} />
  </View>
);

const EDGE = 2;

/**
 * The thumb fills the track's inner height, 22 - 2 * 2 = 18. `on` aligns it to the far end, a way
 * of 36 - 4 - 18 = 14 points.
 */
const styles = StyleSheet.create({
  track: { flexShrink: 0, width: 36, height: 22, padding: EDGE, borderRadius: radius.round },
  on: { alignItems: 'flex-end' },
  thumb: { width: 18, height: 18, borderRadius: radius.round, backgroundColor: WHITE },
});
