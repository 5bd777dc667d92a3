import { memoizeLast } from '../../base/memoize-last';
import { AsyncStates } from '../../model/async-states';
import type { PageInfo } from '../../model/boards/page-info';
import { quill } from '../../store/actions/quill';
import { getPageOrMock, isOpenBoardEmpty } from '../../store/selectors';
import { makePerformer, makeReader, type Performing } from '../make-accessor';

/** A page found by its number, with its place among all pages. */
export interface SearchedPage extends PageInfo {
  originIndex: number;
}

export const usePages = makeReader(({ quill }) => quill.pages);
/** Whether the pages of the open board are on their way, or didn't come. */
export const useMissingPages = makeReader(({ quill, channel }) => {
  if (quill.pagesState === AsyncStates.DONE || channel.activeBoard.boardId === '') return undefined;
  return quill.pagesState === AsyncStates.PENDING ? 'awaited' : 'failed';
});
export const usePageById = makeReader(getPageOrMock);
export const useActivePageId = makeReader(({ quill }) => quill.activePageId);
export const useActivePage = makeReader((state) => getPageOrMock(state, state.quill.activePageId));
export const usePageReady = makeReader(({ quill }) => quill.pageReady);

/** Turns to the page that the user has chosen. */
export function turnToPage({ dispatch }: Performing, pageId: string): void {
  dispatch(quill.setPageReady(false));
  dispatch(quill.setActivePageId(pageId));
}

export const usePageSearchText = makeReader(({ quill }) => quill.pageSearchText);
export const useSearchedPages = makeReader(({ quill }) => quill.searchedPages);

/** Finds the pages whose number begins with the text; nothing for what is no number. */
export function searchPages(pages: PageInfo[], text: string): SearchedPage[] | undefined {
  if (!/^[1-9]\d*$/.test(text)) return undefined;
  return pages
    .map((page, originIndex) => ({ ...page, originIndex }))
    .filter(({ originIndex }) => String(originIndex + 1).startsWith(text));
}

const pageSearch = memoizeLast((pages: PageInfo[]) => (text: string) => searchPages(pages, text));
export const useSearchPages = makeReader(({ quill }) => pageSearch(quill.pages));

export const useResetLinkPage = makePerformer(({ dispatch }) => {
  dispatch(quill.setPageSearchText(''));
  dispatch(quill.setSearchedPages(null));
});
export const useDismissSubMenus = useResetLinkPage;

export const useBoardIsEmpty = makeReader(isOpenBoardEmpty);
