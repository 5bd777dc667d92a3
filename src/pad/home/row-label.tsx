import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { space } from '../kit';

interface RowLabelProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Texts and marks that lie on a row which is one large button: taps reach it through them. */
export const RowLabel = ({ children, style }: RowLabelProps) => (
  <View style={[styles.label, style]}>{children}</View>
);

const styles = StyleSheet.create({
  label: {
    flexShrink: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    pointerEvents: 'none',
  },
});
