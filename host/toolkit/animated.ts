import { type ComponentType, createElement } from 'react';
import { Animated as WebAnimated } from 'react-native-web';
import { showingFiles } from './image';

/** Only native views know this mark of what moves; drawings would hand it on to the browser. */
const unmarked = (View: ComponentType<object>) =>
  Object.assign(
    ({ collapsable: _, ...props }: { collapsable?: boolean }) => createElement(View, props),
    { displayName: View.displayName },
  );

export const Animated = {
  ...WebAnimated,
  Image: showingFiles(WebAnimated.Image, 'Animated.Image'),
  createAnimatedComponent: (View: ComponentType<object>) =>
    WebAnimated.createAnimatedComponent(unmarked(View)),
};
