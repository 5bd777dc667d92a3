import type { ScaledSize } from 'react-native';
import {
  Dimensions as WebDimensions,
  LayoutAnimation as WebLayoutAnimation,
} from 'react-native-web';

interface Sizes {
  readonly window: ScaledSize;
  readonly screen: ScaledSize;
}

/** The page is the whole screen of its device, however large the real one around it. */
export const Dimensions = {
  get: (_of: keyof Sizes): ScaledSize => WebDimensions.get('window'),
  set: (sizes: Sizes) => WebDimensions.set(sizes),
  addEventListener: (type: 'change', listener: (sizes: Sizes) => void) =>
    WebDimensions.addEventListener(type, ({ window }) => listener({ window, screen: window })),
};

/** Layouts change at once in a page; what waits for the end of the change still waits as long. */
export const LayoutAnimation: typeof WebLayoutAnimation = {
  ...WebLayoutAnimation,
  configureNext(config, onAnimationDidEnd) {
    if (onAnimationDidEnd) setTimeout(onAnimationDidEnd, config.duration);
  },
};
