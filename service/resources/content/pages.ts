/*
 * Lists, inserts, copies, deletes and renames the pages of a board and sets their landing views.
 * New pages, whether empty or from a template, a PDF or a copy, pass through insert, which keeps
 * the page limit and the order. Changes to the list of pages end in tellChanged, while a new name
 * or landing view touches one page and emits an event of its own.
 */
import type { Rect } from '#drawing';
import { deletePage } from '../../actions/deleted-pages';
import { copyPage, copyPageOnto, makePage } from '../../actions/make-board';
import { badRequest, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { pagesOfSheets } from '../../pdf-import/pages-of-sheets';
import type { Board } from '../../records/boards';
import { PAGE_LIMIT, type Page, TOO_MANY_PAGES } from '../../records/pages';
import { pageRecord } from '../../records/wire';
import { findBoard, findPage } from '../find';
import { readPlace } from './read-place';

/** Places pages before the named one, or last when there is none of that name. */
function insert(call: SignedInCall, board: Board, pages: readonly Page[], beforeId: string) {
  // Checked for all new pages together before the list is touched, so 99 pages and a PDF of two
  // give an error and not half of the PDF.
  if (board.pages.length + pages.length > PAGE_LIMIT) throw badRequest(TOO_MANY_PAGES);
  const before = board.pages.findIndex((page) => page.id === beforeId);
  board.pages.splice(before < 0 ? board.pages.length : before, 0, ...pages);
  tellChanged(call, board);
  return pages.map((page) => pageRecord(call.world, board, page));
}

function tellChanged({ world }: SignedInCall, board: Board) {
  // Set before the event, so that listeners already see the new time.
  board.editedAt = Date.now();
  world.changes.emit({ kind: 'pagesChanged', board });
}

const editableBoard = (call: SignedInCall) => findBoard(call, call.query.text('board_id'), 'write');

/**
 * The Set drops repeated ids but keeps the order in which they were named. The pages are all
 * looked up before the caller changes the board.
 */
const selected = ({ query }: SignedInCall, board: Board) =>
  [...new Set(query.list('page_ids'))].map((pageId) => findPage(board, pageId));

export const readRect = ({ body }: Pick<SignedInCall, 'body'>): Rect => ({
  left: readPlace(body, 'left'),
  top: readPlace(body, 'top'),
  right: readPlace(body, 'right'),
  bottom: readPlace(body, 'bottom'),
});

export const pageRoutes = [
  signedIn('GET /pages', (call) => {
    const board = findBoard(call, call.query.text('board_id'), 'read');
    return { pages: board.pages.map((page) => pageRecord(call.world, board, page)) };
  }),

  signedIn('POST /pages', (call) => {
    const board = editableBoard(call);
    return insert(call, board, [makePage()], call.query.text('insert_at_id'))[0];
  }),
  signedIn('POST /pages/template', (call) => {
    const board = editableBoard(call);
    const template = findBoard(call, call.query.text('template_id'), 'read');
    const first = template.pages[0];
    if (!first) throw notFound('The template');
    const page = copyPageOnto(board, first, template);
    return insert(call, board, [page], call.query.text('page_id'))[0];
  }),
  signedIn('POST /pages/pdf', (call) => {
    const board = editableBoard(call);
    const pdf = call.world.pdfs.get(call.query.text('file_id'));
    if (!pdf) throw notFound('The PDF file');
    // Who asks again didn't hear of them.
    const known = pdf.pages.get(board.id)?.filter((page) => board.pages.includes(page)) ?? [];
    // Pages deleted since don't count. If one of two is left, that one is the answer and nothing
    // is added; if none is left, the PDF is inserted anew.
    if (known.length > 0)
      return { pages: known.map((page) => pageRecord(call.world, board, page)) };
    const pages = pagesOfSheets(call.world, board, pdf.sheets);
    // Remembering them before insert does no harm if the limit refuses them: they aren't in
    // board.pages then, so the filter above passes over them.
    pdf.pages.set(board.id, pages);
    return { pages: insert(call, board, pages, call.query.text('page_id')) };
  }),

  signedIn('PUT /pages/clone', (call) => {
    const board = editableBoard(call);
    const originals = selected(call, board);
    const last = originals.at(-1);
    if (!last) throw badRequest('no page is named');
    // All copies go together behind the original named last. Cloning a and b in [a, b, c] gives
    // [a, b, a', b', c]. If nothing follows, the empty id matches no page and the copies go to the
    // end.
    const next = board.pages[board.pages.indexOf(last) + 1];
    return { pages: insert(call, board, originals.map(copyPage), next?.id ?? '') };
  }),
  signedIn('DELETE /pages', (call) => {
    const board = editableBoard(call);
    for (const page of selected(call, board)) deletePage(board, page);
    // Told once after the loop, so listeners see the board without any of the deleted pages.
    tellChanged(call, board);
  }),

  signedIn('PUT /pages/board/:boardId/page/:pageId/name', (call) => {
    const board = findBoard(call, call.at.boardId, 'write');
    const page = findPage(board, call.at.pageId);
    page.name = call.body.text('name', 250);
    call.world.changes.emit({ kind: 'pageRenamed', board, page });
  }),
  signedIn('PUT /pages/board/:boardId/page/:pageId/landing-view', (call) => {
    const board = findBoard(call, call.at.boardId, 'write');
    const page = findPage(board, call.at.pageId);
    page.landing = readRect(call);
    call.world.changes.emit({ kind: 'landingViewSet', board, page });
  }),
];
