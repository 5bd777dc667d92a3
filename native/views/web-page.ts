import { nativeView } from './native-view';

export interface WebPageProps {
  url: string;
  headers?: Readonly<Record<string, string>>;
  userAgent?: string;
  /** Runs in the page at the end of each load. */
  preparation?: string;
  onLoadEnd?(): void;
  /** A text that the page has posted. */
  onMessage?(event: { readonly data: string }): void;
}

export interface WebPageCommands {
  runScript(call: { readonly script: string }): void;
}

export const WebPageView = nativeView<WebPageProps, WebPageCommands>('WebPageView', {
  runScript: true,
});
