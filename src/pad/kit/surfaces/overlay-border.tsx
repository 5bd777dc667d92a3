/*
 * Splits the given style by property name: the border's widths and colours go to an empty view
 * laid over the content, the rest to the box around both.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/**
 * `borderTopWidth` and `borderColor` match; `borderRadius` doesn't, so it stays with the box and
 * rounds the content.
 */
const BORDER = /^border.*(Width|Color)$/;

export interface OverlayBorderProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A box whose border lies over its content, so that a picture reaches under it. */
export function OverlayBorder({ style, children }: OverlayBorderProps) {
  const entries = Object.entries(StyleSheet.flatten(style) ?? {});
  const border = Object.fromEntries(entries.filter(([name]) => BORDER.test(name)));
  const box: ViewStyle = Object.fromEntries(entries.filter(([name]) => !BORDER.test(name)));
  return (
    <View style={[box, styles.box]}>
      {children}
      <View
        style={[StyleSheet.absoluteFill, styles.border, { borderRadius: box.borderRadius }, border]}
      />
    </View>
  );
}

/**
 * The overlay covers the whole box and would catch presses meant for the content if it took
 * pointer events.
 */
const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  border: { pointerEvents: 'none' },
});
