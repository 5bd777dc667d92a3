import { createElement, type FunctionComponent, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import type { NativeViewProps } from './native-view';
import type { WebPageCommands, WebPageProps } from './web-page';

type Props = NativeViewProps<WebPageProps, WebPageCommands>;

/** The user may follow a link to the page of somebody else, who could post as well. */
const isAtHome = (sender: string, url: string) =>
  URL.canParse(sender) && new URL(sender).origin === new URL(url).origin;

/** A page of the web inside the interface. */
export const WebPageView: FunctionComponent<Props> = (props) => {
  const { ref, url, label, headers, userAgent, preparation, onLoadEnd, onMessage, ...rest } = props;
  const page = useRef<WebView>(null);
  useImperativeHandle(
    ref,
    () => ({
      post: ({ text }) =>
        page.current?.injectJavaScript(`window.postMessage(${JSON.stringify(text)}, '*'); true;`),
    }),
    [],
  );
  const view = createElement(WebView, {
    ref: page,
    source: { uri: url, headers },
    userAgent,
    injectedJavaScript: preparation && `${preparation}; true;`,
    showsHorizontalScrollIndicator: false,
    showsVerticalScrollIndicator: false,
    onLoadEnd: () => onLoadEnd?.(),
    onMessage: ({ nativeEvent: { url: sender, data } }) => {
      if (isAtHome(sender, url)) onMessage?.({ data });
    },
    style: styles.page,
  });
  return createElement(View, { ...rest, accessibilityLabel: label }, view);
};

const styles = StyleSheet.create({
  /** What lies behind the page shows until it has a ground of its own. */
  page: { backgroundColor: 'transparent' },
});
