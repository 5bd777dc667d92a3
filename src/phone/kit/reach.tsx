import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { setInert } from '#common/kit';

interface ReachProps extends Pick<ViewProps, 'style' | 'onStartShouldSetResponderCapture'> {
  children: ReactNode;
  /** Something lies over it, or is on its way there: touches, keyboards and readers stay away. */
  isCovered: boolean;
}

/** What people can reach only while nothing covers it, nor is about to. */
export function Reach({ children, isCovered, style, ...rest }: ReachProps) {
  const view = useRef<View>(null);
  // Before the focus returns to it.
  useLayoutEffect(() => setInert(view.current, isCovered), [isCovered]);
  return (
    <View {...rest} ref={view} aria-hidden={isCovered} style={[style, isCovered && styles.covered]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ covered: { pointerEvents: 'none' } });
