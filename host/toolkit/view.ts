import { createElement } from 'react';
import type { ViewProps } from 'react-native';
import { View as WebView } from 'react-native-web';

interface WebViewProps extends ViewProps {
  onMouseDown?: ViewProps['onTouchStart'];
}

/** The same view, to which the press of a mouse is a touch unless it listens to the mouse itself. */
export const View = Object.assign(
  ({ onMouseDown, ...props }: WebViewProps) =>
    createElement(WebView, {
      ...props,
      onMouseDown: onMouseDown ?? props.onTouchStart,
    } as ViewProps),
  { displayName: 'View' },
);
