/*
 * Draws the page through the host's own view, whose one command is `post`.
 */
import { nativeView } from './native-view';
import type { WebPageCommands, WebPageProps } from './web-page';

export const WebPageView = nativeView<WebPageProps, WebPageCommands>('WebPageView', { post: true });
