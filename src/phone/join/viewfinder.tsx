/*
 * Lays four shaded areas around a clear square of 260 points, with a hint below it. The two areas
 * beside the square share the remaining width: on a screen of 360 points each gets 50.
 */
import { StyleSheet, View } from 'react-native';
import { colors, PhoneText, space, textStyles } from '../kit';

/** Dims the camera's picture around the place for the code. */
export const Viewfinder = ({ hint }: { hint: string }) => (
  <View style={styles.whole}>
    <View style={styles.above} />
    <View style={styles.row}>
      <View style={styles.beside} />
      <View style={styles.square}>
        <View style={styles.corner} />
      </View>
      <View style={styles.beside} />
    </View>
    <View style={styles.below}>
      <PhoneText style={styles.hint}>{hint}</PhoneText>
    </View>
  </View>
);

const shade = { backgroundColor: colors.backdrop };

/**
 * `whole` lets touches through to what lies beneath. `corner` sits at -1 to cover the square's
 * border of 1 instead of standing inside it.
 */
const styles = StyleSheet.create({
  whole: { flex: 1, pointerEvents: 'none' },
  above: { ...shade, height: 104 },
  row: { flexDirection: 'row' },
  beside: { ...shade, flex: 1 },
  square: { width: 260, height: 260, borderWidth: 1, borderColor: colors.blue },
  corner: {
    position: 'absolute',
    top: -1,
    right: -1,
    width: 3,
    height: 21,
    backgroundColor: colors.blue,
  },
  below: { ...shade, flex: 1, alignItems: 'center', paddingTop: space.l },
  hint: { ...textStyles.note, color: colors.white },
});
