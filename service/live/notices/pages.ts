/*
 * Tells connected guests what has changed in a board's pages. Details of single pages, such as
 * name, landing view, area and picture addresses, go out through tellBoard, while the cover, page
 * count and time of the last edit go to the guests that guestsListing picks. The handlers build
 * their messages from the records as they stand, so a change must be stored before its handler
 * runs. New page pictures bring a new cover with them, because tellPictures ends in tellCover.
 */
import { boundsOfAll } from '#drawing';
import * as pb from '#protocol';
import { pageArea } from '../../drawing/page-area';
import type { Board } from '../../records/boards';
import { seconds } from '../../records/clock';
import type { Page } from '../../records/pages';
import { boardUrl, pageUrl } from '../../records/wire';
import { pagesSnapshot } from '../canvas/pages-snapshot';
import { boardMessage } from '../envelopes';
import { guestsOn, type Live, tell, tellBoard } from '../live';
import type { Notices } from './index';
import { guestsListing } from './listing';

/** The pictures have new addresses. */
export function tellPictures(live: Live, board: Board, pages: readonly Page[]): void {
  // The lists run in parallel: the address at index 2 belongs to the page id at index 2. One
  // address serves as both preview and thumbnail.
  const urls = pages.map((page) => pageUrl(live.world, page));
  const previews = new pb.UpdatePagesPreview()
    .setPageIdsList(pages.map((page) => page.id))
    .setPreviewUrlsV2List(urls)
    .setThumbnailUrlsV2List(urls);
  tellBoard(live, board, (event) => event.setUpdatePagesPreview(previews));
  tellCover(live, board);
}

function tellCover(live: Live, board: Board) {
  const url = boardUrl(live.world, board);
  const cover = new pb.UpdatePreview().setPreviewUrlV2(url).setThumbnailUrlV2(url);
  const message = boardMessage(board, (event) => event.setUpdatePreview(cover));
  tell(live, guestsListing(live, board), message);
}

function tellArea(live: Live, board: Board, page: Page) {
  // Two sets of edges travel together: the area worked out from board and page, and the bounds of
  // everything stacked in the page's log.
  const area = pageArea(board, page);
  const content = boundsOfAll(page.log.content.stacked());
  const rects = new pb.UpdateBoardPage.UpdateContentRect()
    .setLeft(area.left)
    .setTop(area.top)
    .setRight(area.right)
    .setBottom(area.bottom)
    .setContentLeft(content.left)
    .setContentTop(content.top)
    .setContentRight(content.right)
    .setContentBottom(content.bottom);
  const update = new pb.UpdateBoardPage().setPageId(page.id).setUpdateContentRect(rects);
  tellBoard(live, board, (event) => event.setUpdateBoardPage(update));
}

export const pageNotices = {
  pagesChanged(live, { board }) {
    // The snapshot gets an empty list as its second argument here, whereas a guest that has just
    // opened the board gets one made with all of board.pages.
    tell(live, guestsOn(live, board), pagesSnapshot(board, []));
    const count = new pb.UpdatePagesCount().setPagesCount(board.pages.length);
    const message = boardMessage(board, (event) => event.setUpdatePagesCount(count));
    tell(live, guestsListing(live, board), message);
    tellCover(live, board);
  },

  pagesDrawn(live, { board, pages }) {
    // Areas take one message for each page, but the pictures of all the drawn pages share one.
    // tellPictures sends the cover as well, so it needs no call of its own here.
    for (const page of pages) tellArea(live, board, page);
    tellPictures(live, board, pages);
    const edited = new pb.UpdateBoard().setLastEditAt(seconds(board.editedAt));
    const message = boardMessage(board, (event) => event.setUpdateBoard(edited));
    tell(live, guestsListing(live, board), message);
  },

  picturesRenewed(live, { board }) {
    tellPictures(live, board, board.pages);
  },

  pageRenamed(live, { board, page }) {
    const name = new pb.UpdateBoardPage.UpdateName().setName(page.name);
    const update = new pb.UpdateBoardPage().setPageId(page.id).setUpdateName(name);
    tellBoard(live, board, (event) => event.setUpdateBoardPage(update));
  },

  landingViewSet(live, { board, page }) {
    // All four edges are sent, even if only one of them moved.
    const { left, top, right, bottom } = page.landing;
    const view = new pb.UpdateBoardPage.UpdateLandingViewRect()
      .setLeft(left)
      .setTop(top)
      .setRight(right)
      .setBottom(bottom);
    const update = new pb.UpdateBoardPage().setPageId(page.id).setUpdateLandingViewRect(view);
    tellBoard(live, board, (event) => event.setUpdateBoardPage(update));
  },
} satisfies Partial<Notices>;
