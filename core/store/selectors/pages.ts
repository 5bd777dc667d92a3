/*
 * Looks a page up by identifier, with the mock record when none matches.
 */
import { mockPage, type PageInfo } from '../../model/boards/page-info';
import type { AppState } from '../state';

export const getPageOrMock = ({ quill }: Pick<AppState, 'quill'>, id: string): PageInfo =>
  quill.pages.find(({ pageId }) => pageId === id) ?? mockPage;
