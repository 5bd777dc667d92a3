import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { SETTLING, SLOP, tappedPlace } from './tap';

/**
 * Takes a second tap that would reach the canvas once the first one has uncovered it. It lies over the
 * canvas, as large as the window, and below whatever can be pressed.
 */
export function TapGuard() {
  const place = useSyncExternalStore(tappedPlace.subscribe, tappedPlace.get);
  const [settled, setSettled] = useState<typeof place>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(place), SETTLING);
    return () => clearTimeout(timer);
  }, [place]);
  if (!place || place === settled) return null;
  const hold = () => {
    tappedPlace.renew();
    return true;
  };
  const { x, y, width = 0, height = 0 } = place;
  const area = {
    left: x - SLOP,
    top: y - SLOP,
    width: width + 2 * SLOP,
    height: height + 2 * SLOP,
  };
  return (
    // Systems leave out views that show nothing.
    <View collapsable={false} onStartShouldSetResponder={hold} style={[styles.guard, area]} />
  );
}

const styles = StyleSheet.create({
  guard: { position: 'absolute', borderRadius: SLOP },
});
