import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { setInert } from '#common/kit';

interface ReachProps {
  children: ReactNode;
  /** Something lies over it that takes all touches: keyboards and readers stay away too. */
  isCovered: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What people can reach only while nothing covers it. */
export function Reach({ children, isCovered, style }: ReachProps) {
  const view = useRef<View>(null);
  // Before the focus returns to it.
  useLayoutEffect(() => setInert(view.current, isCovered), [isCovered]);
  return (
    <View ref={view} aria-hidden={isCovered} style={style}>
      {children}
    </View>
  );
}
