import type { ViewStyle } from 'react-native';
import { useWindowSize } from '../layout/window';
import { space } from '../theme';

/** The box of a dialog with much in it, as high as the window allows. */
export function useTallBox(): ViewStyle {
  const { windowHeight } = useWindowSize();
  const height = Math.max(700, windowHeight * 0.7);
  return { width: 540, height: Math.min(height, windowHeight - 2 * space.l) };
}
