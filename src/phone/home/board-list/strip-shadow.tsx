/*
 * Paints a black gradient that fades from 14 percent opacity at the top, through 5 percent at
 * about a third of its height, to nothing at the bottom. The caller's style places it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { colors } from '../../kit';

/** Falls from the pages on the boards that scroll away beneath them. */
export const StripShadow = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.shadow, style]}>
    <Svg width="100%" height="100%">
      <Defs>
        <LinearGradient id="strip-shadow" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={colors.black} stopOpacity={0.14} />
          <Stop offset="0.35" stopColor={colors.black} stopOpacity={0.05} />
          <Stop offset="1" stopColor={colors.black} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill="url(#strip-shadow)" />
    </Svg>
  </View>
);

/**
 * Without pointerEvents set to none, the strip would catch touches meant for what it lies on.
 */
const styles = StyleSheet.create({ shadow: { height: 34, pointerEvents: 'none' } });
