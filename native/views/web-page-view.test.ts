/*
 * Renders `WebPageView` with a mock in place of the web view, then calls the `onMessage` that the
 * mock was given, to see which senders reach the caller's handler.
 */
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import type { WebViewMessageEvent, WebViewProps } from 'react-native-webview';
import { expect, test, vi } from 'vitest';

/**
 * Hoisted, since `vi.mock` moves above the other statements and its factory needs this.
 */
const shown = vi.hoisted(() => vi.fn<(props: WebViewProps) => null>(() => null));
vi.mock('react-native-webview', () => ({ WebView: shown }));
// By its whole name: tests otherwise get the form for browsers.
const { WebPageView } = await import('./web-page-view.ts');

test('only the site that was asked for is heard, wherever its links have led', () => {
  const heard: string[] = [];
  const url = 'https://www.plim.example/search?lang=us';
  const onMessage = ({ data }: { data: string }) => heard.push(data);
  renderToStaticMarkup(createElement(WebPageView, { url, label: 'Search', onMessage }));
  const post = (sender: string) => {
    const event = { nativeEvent: { url: sender, data: sender } };
    shown.mock.lastCall?.[0].onMessage?.(event as WebViewMessageEvent);
  };
  const own = 'https://www.plim.example/search/more';
  // The second sender begins with the page's whole origin but is another host, so comparing
  // prefixes would let it through.
  for (const sender of [own, 'https://www.plim.example.evil.example/search', '']) post(sender);
  expect(heard).toEqual([own]);
});
