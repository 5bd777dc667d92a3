import { useRef } from 'react';
import { type Animated, type GestureResponderEvent, StyleSheet, View } from 'react-native';

/** A finger that lets go beyond this point has opened the channels. */
const FAR_ENOUGH = 100;

interface EdgeStripProps {
  left: Animated.Value;
  open: () => void;
  close: () => void;
}

/** The left edge of the panel, by which a finger draws it aside. */
export function EdgeStrip({ left, open, close }: EdgeStripProps) {
  const startX = useRef(0);
  const follow = ({ nativeEvent }: GestureResponderEvent) =>
    left.setValue(Math.max(0, nativeEvent.pageX - startX.current));
  const release = (event: GestureResponderEvent) => {
    follow(event);
    if (event.nativeEvent.pageX > FAR_ENOUGH) open();
    else close();
  };
  return (
    <View
      aria-hidden
      onStartShouldSetResponder={() => true}
      onMoveShouldSetResponder={() => true}
      onResponderGrant={({ nativeEvent }) => {
        startX.current = nativeEvent.pageX;
      }}
      onResponderMove={follow}
      onResponderRelease={release}
      onResponderTerminate={release}
      style={styles.strip}
    />
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    top: 80,
    bottom: 0,
    width: 30,
    // A mouse would select the names of boards instead.
    userSelect: 'none',
  },
});
