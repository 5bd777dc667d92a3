import type { PageContent } from './page-content';

/** What there is to know of a page for whoever makes steps on it. */
export type PageState = Pick<
  PageContent,
  'background' | 'get' | 'items' | 'layers' | 'nextOrder' | 'onLayer'
>;
