import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppThemeDesign } from '../theme';

/** Points from the top edge of a menu at what opened it. */
export function DropdownArrow({ style }: { style?: StyleProp<ViewStyle> }) {
  const { themeColors } = useAppThemeDesign();
  return <View style={[styles.arrow, { backgroundColor: themeColors.background_15 }, style]} />;
}

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    top: -5,
    alignSelf: 'center',
    width: 12,
    height: 12,
    borderTopLeftRadius: 2,
    transform: [{ rotate: '45deg' }],
    pointerEvents: 'none',
  },
});
