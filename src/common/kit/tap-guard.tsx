import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { SETTLING } from './tap';

/**
 * Stands for a moment where a button was that uncovers the canvas: there a second tap would begin
 * something.
 */
export function TapGuard({ style }: { style: StyleProp<ViewStyle> }) {
  const [isNeeded, setIsNeeded] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsNeeded(false), SETTLING);
    return () => clearTimeout(timer);
  }, []);
  return isNeeded && <View onStartShouldSetResponder={() => true} style={style} />;
}
