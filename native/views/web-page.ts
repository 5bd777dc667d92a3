export interface WebPageProps {
  url: string;
  /** Names the page for those who can't see it. */
  label: string;
  headers?: Readonly<Record<string, string>>;
  userAgent?: string;
  /** Runs in the page at the end of each load. */
  preparation?: string;
  onLoadEnd?(): void;
  /** A text that the page has posted; those of other sites go unheard. */
  onMessage?(event: { readonly data: string }): void;
}

export interface WebPageCommands {
  /** The page hears the text as a message to its window. */
  post(message: { readonly text: string }): void;
}

export { WebPageView } from './web-page-view';
