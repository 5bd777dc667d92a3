import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { endsWriting, radius, useAppThemeDesign } from '../../kit';

export const THREAD_WIDTH = 320;

interface ThreadPanelProps {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** What stands beside the marker of a thread. A tap on it, but not on its parts, ends the writing. */
export function ThreadPanel({ ref, style, children }: ThreadPanelProps) {
  const { background_1: backgroundColor, fill_8: borderColor } = useAppThemeDesign().themeColors;
  return (
    <View
      ref={ref}
      collapsable={false}
      nativeID="plim-thread-view"
      {...endsWriting}
      style={[styles.panel, { backgroundColor, borderColor }, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    width: THREAD_WIDTH,
    borderWidth: 1,
    borderRadius: radius.m,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
});
