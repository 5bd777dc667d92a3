import { createContext, use } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius } from '../theme';

/** Where the arrow of the menu around it stands, and the colour of that menu. */
export const ArrowStyle = createContext<ViewStyle>({});

/** Points from a menu at what opened it, on whichever side of it the menu found room. */
export const DropdownArrow = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.arrow, use(ArrowStyle), style]} />
);

const SIZE = 12;

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    marginLeft: -SIZE / 2,
    marginTop: -SIZE / 2,
    borderRadius: radius.xs,
    transform: [{ rotate: '45deg' }],
    pointerEvents: 'none',
  },
});
