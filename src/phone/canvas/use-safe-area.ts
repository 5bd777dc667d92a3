import { useWindowDimensions } from 'react-native';
import { HOME_BAR, STATUS_BAR } from '../kit';

/** The canvas turns with the device: then the notch stands at a side, and no status bar is there. */
export function useSafeArea() {
  const { width, height } = useWindowDimensions();
  const isWide = width > height;
  return {
    top: isWide ? 0 : STATUS_BAR,
    bottom: isWide ? HOME_BAR / 2 : HOME_BAR,
    side: isWide && PHONE__IPHONEX__ ? STATUS_BAR : 0,
  };
}
