import { createElement } from 'react';
import type { ViewProps } from 'react-native';
import { View as WebView } from 'react-native-web';

/** The same view, to which the press of a mouse is a touch. */
export const View = Object.assign(
  (props: ViewProps) =>
    createElement(WebView, { ...props, onMouseDown: props.onTouchStart } as ViewProps),
  { displayName: 'View' },
);
