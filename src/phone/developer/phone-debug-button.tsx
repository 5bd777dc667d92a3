import { StyleSheet } from 'react-native';
import { colors, HOME_BAR, PhoneText, radius, space, Touchable, textStyles } from '../kit';

/** Floats above all pages of test builds, and leads to the developer pages. */
export const PhoneDebugButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable feedback="shade" onPress={onPress} style={styles.suspensionButton}>
    <PhoneText style={styles.text}>Debug</PhoneText>
  </Touchable>
);

/** What is written at the foot of a page is to be seen. */
const ABOVE_FIELDS = 72;

const styles = StyleSheet.create({
  suspensionButton: {
    position: 'absolute',
    left: space.m,
    bottom: HOME_BAR + ABOVE_FIELDS,
    width: 80,
    height: 30,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.debug,
  },
  text: { ...textStyles.note, fontWeight: '500', color: colors.dark },
});
