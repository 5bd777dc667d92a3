import type { ScaledSize } from 'react-native';
import {
  Dimensions as WebDimensions,
  LayoutAnimation as WebLayoutAnimation,
} from 'react-native-web';
import { Platform } from './platform';

interface Sizes {
  readonly window: ScaledSize;
  readonly screen: ScaledSize;
}

/** No tablet is narrower, and a large one has that much room for several applications. */
const SMALLEST_TABLET = 744;
const LARGE_TABLET = 1366;

/**
 * The page is the whole screen of its device, however large the real one around it. Where it is too
 * narrow for a tablet, it stands for a part of a large one's screen, beside another application.
 */
function screenAround(window: ScaledSize): ScaledSize {
  const isPart = Platform.isPad && window.width < SMALLEST_TABLET;
  return isPart ? { ...window, width: LARGE_TABLET } : window;
}

export const Dimensions = {
  get(of: keyof Sizes): ScaledSize {
    const window = WebDimensions.get('window');
    return of === 'screen' ? screenAround(window) : window;
  },
  set: (sizes: Sizes) => WebDimensions.set(sizes),
  addEventListener: (type: 'change', listener: (sizes: Sizes) => void) =>
    WebDimensions.addEventListener(type, ({ window }) =>
      listener({ window, screen: screenAround(window) }),
    ),
};

/** Layouts change at once in a page; what waits for the end of the change still waits as long. */
export const LayoutAnimation: typeof WebLayoutAnimation = {
  ...WebLayoutAnimation,
  configureNext(config, onAnimationDidEnd) {
    if (onAnimationDidEnd) setTimeout(onAnimationDidEnd, config.duration);
  },
};
