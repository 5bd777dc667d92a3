/*
 * Decides where a tapped link leads: to a page of this board, to a web address, or to a toast when
 * neither can be opened.
 */
import { Linking } from 'react-native';
import { openPage } from '../../../boards/pages/page-actions';
import { T } from '../../../i18n';
import { noteCanvasTap, showToast } from '../../../kit';
import type { ViewAnswers } from './view-answers';

/**
 * Takes the scheme in either case, and everything after it, line breaks included, as the page id.
 */
const PAGE_LINK = /^page:\/\/(.+)$/is;
const WEB_LINK = /^https?:\/\//i;

/** Links that people put on the canvas, to a page of the board or anywhere else. */
export const answerLinks: ViewAnswers = (store) => ({
  onOpenUrl({ url }) {
    noteCanvasTap();
    const link = url.trim();
    const pageId = PAGE_LINK.exec(link)?.[1];
    if (!pageId) {
      const address = WEB_LINK.test(link) ? link : `http://${link}`;
      Linking.openURL(address).catch(() => showToast(T('canvas-invalid-link')));
    } else if (store.getState().quill.pages.some((page) => page.pageId === pageId)) {
      openPage(store, pageId);
    } else {
      showToast(T('page-not-found'));
    }
  },
});
