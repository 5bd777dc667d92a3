/*
 * Keeps the comment threads, their comments and the stickers that people pin to the pages of a
 * board, along with what each person has read and chosen to show. A changing request finds its
 * target step by step from board to page to item, checks the author or the right to write where
 * one is needed, changes the record in place and then emits a change on the world. New items take
 * their place from readPosition and their text from readMessage, and both can refuse the request,
 * so they run before counters and lists are touched. Order numbers come from counters that
 * deleting does not lower, so a number is not given out twice.
 */
import { badRequest, forbidden, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import {
  MESSAGE_LENGTH,
  type Position,
  type Sticker,
  type Thread,
} from '../../records/annotations';
import { annotatedPages, type Board, Permission } from '../../records/boards';
import { later } from '../../records/clock';
import { newId } from '../../records/ids';
import type { Page } from '../../records/pages';
import { bytesOf, pinnedTo } from '../../records/pinned';
import { boardPermission } from '../../records/rights';
import { useOf } from '../../records/uses';
import { commentRecord, stickerRecord, threadRecord } from '../../records/wire';
import { findBoard, findPage } from '../find';
import { readPlace } from './read-place';

/**
 * These name the path parameters that a helper reads, so the compiler refuses a helper on a route
 * whose path lacks one of them.
 */
type OnPage = SignedInCall<'boardId' | 'pageId'>;
type OnThread = SignedInCall<'boardId' | 'pageId' | 'threadId'>;
type OnSticker = SignedInCall<'boardId' | 'pageId' | 'stickerId'>;

/** What one person can pin to one board. Hands stay far below it. */
const MOST_BYTES = 1024 * 1024;

/** The text of something that the user pins to a board, or writes anew. */
function readMessage(
  { body, user }: OnPage,
  board: Board,
  { length = MESSAGE_LENGTH, former = {} } = {},
) {
  const message = body.required('message', length);
  // Counts everything that the user has on this board, also on pages that annotatedPages adds to
  // the present ones. The text being rewritten is left out by identity, so an edit is weighed with
  // its new words only. For a new item former is a fresh empty object, which equals none of the
  // records.
  const others = pinnedTo(annotatedPages(board)).filter(
    (each) => each.creatorId === user.id && each !== former,
  );
  // The limit itself is still allowed. If the others come to 1,048,000 bytes, a message of 576
  // makes 1,048,576 and passes, while one of 577 is refused.
  const bytes = [...others, { message }].reduce((sum, each) => sum + bytesOf(each), 0);
  if (bytes > MOST_BYTES) throw badRequest('nobody can pin that much to one board');
  return message;
}

function readPosition({ body }: OnPage): Position {
  // A missing magnet id becomes '0'. The id stays a string because 20 digits are more than a
  // JavaScript number can hold exactly. '-12' passes, '1.5' and 'abc' are refused.
  const magnetId = body.text('magnet_id') || '0';
  if (!/^-?\d{1,20}$/.test(magnetId)) throw badRequest('magnet_id must be a whole number');
  return {
    x: readPlace(body, 'x'),
    y: readPlace(body, 'y'),
    magnetId,
    offsetX: readPlace(body, 'offset_x'),
    offsetY: readPlace(body, 'offset_y'),
  };
}

/**
 * For new threads and stickers: the page must be among the board's present pages, since nothing
 * new is pinned to a page that is gone.
 */
function findPlace(call: OnPage): { board: Board; page: Page } {
  const board = findBoard(call, call.at.boardId, 'annotate');
  return { board, page: findPage(board, call.at.pageId) };
}

/** Comments and stickers outlive their page, and can still be answered and deleted. */
function findAnnotatedPlace(call: OnPage): { board: Board; page: Page } {
  const board = findBoard(call, call.at.boardId, 'annotate');
  // findPage only looks at pages, so it is handed an object with the longer list in place of the
  // board. The board itself is returned unchanged for the checks and events that follow.
  return { board, page: findPage({ pages: annotatedPages(board) }, call.at.pageId) };
}

/**
 * Searches only the page named in the path, so a thread's id together with another page's id is
 * not found. The result keeps board and page, as the events and the removal need them too.
 */
function findThread(call: OnThread) {
  const place = findAnnotatedPlace(call);
  const thread = place.page.threads.find((each) => each.id === call.at.threadId);
  if (!thread) throw notFound('The comment thread');
  return { ...place, thread };
}

/**
 * Builds on findThread, so a wrong board, page or thread is refused before the comment is looked
 * for.
 */
function findComment(call: SignedInCall<'boardId' | 'pageId' | 'threadId' | 'commentId'>) {
  const place = findThread(call);
  const comment = place.thread.comments.find((each) => each.id === call.at.commentId);
  if (!comment) throw notFound('The comment');
  return { ...place, comment };
}

function findSticker(call: OnSticker) {
  const place = findAnnotatedPlace(call);
  const sticker = place.page.stickers.find((each) => each.id === call.at.stickerId);
  if (!sticker) throw notFound('The sticker');
  return { ...place, sticker };
}

/** Only authors change their words. */
function checkAuthor({ user }: SignedInCall, creatorId: string) {
  if (user.id !== creatorId) throw forbidden('only its author may change this');
}

/** Authors, and everybody who may change the board, move and delete what was pinned to it. */
function checkMayClear(call: SignedInCall, board: Board, creatorId: string) {
  // The author is let through without a look at the board's rights, which are worked out only for
  // somebody else.
  const isAuthor = call.user.id === creatorId;
  if (!isAuthor && boardPermission(call.world, board, call.user) !== Permission.WRITE) {
    throw forbidden('only its author may do this');
  }
}

/**
 * Serves both resolve and unresolve. Everybody who may annotate the board can do this, the author
 * or not. The event goes out even if the thread was in that state already.
 */
function setResolved(call: OnThread, resolved: boolean) {
  const place = findThread(call);
  place.thread.resolved = resolved;
  place.thread.updatedAt = later(place.thread.updatedAt);
  call.world.changes.emit({ kind: 'threadResolved', ...place });
}

export const annotationRoutes = [
  /** All that people have pinned to the board, in words: who takes it away sees whether more has come. */
  signedIn('GET /attachments/board/:boardId/threads', (call) => {
    // Reading needs the lesser right 'read', and annotatedPages brings in what is pinned to pages
    // that the board no longer shows.
    const pages = annotatedPages(findBoard(call, call.at.boardId, 'read'));
    return {
      threads: pages.flatMap((page) =>
        page.threads.map((thread) => ({
          ...threadRecord(page, thread),
          comments: thread.comments.map((comment) => commentRecord(thread, comment)),
        })),
      ),
      stickers: pages.flatMap((page) => page.stickers.map((each) => stickerRecord(page, each))),
    };
  }),
  signedIn('POST /attachments/board/:boardId/page/:pageId/threads', (call) => {
    const { board, page } = findPlace(call);
    const now = Date.now();
    // Position and message are read while the object is built. If either is refused, neither the
    // board's counter nor the page's list has changed yet. With lastThreadOrder at 4 the new
    // thread gets 5, and the counter follows only afterwards.
    const thread: Thread = {
      id: newId(),
      creatorId: call.user.id,
      createdAt: now,
      editedAt: now,
      updatedAt: now,
      position: readPosition(call),
      message: readMessage(call, board),
      order: board.lastThreadOrder + 1,
      resolved: false,
      comments: [],
      lastCommentOrder: 0,
    };
    board.lastThreadOrder = thread.order;
    page.threads.push(thread);
    call.world.changes.emit({ kind: 'threadAdded', board, page, thread });
    return { thread: threadRecord(page, thread) };
  }),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/message', (call) => {
    const place = findThread(call);
    // Stricter than moving or deleting: the right to change the board is not enough to rewrite
    // another person's words.
    checkAuthor(call, place.thread.creatorId);
    place.thread.message = readMessage(call, place.board, { former: place.thread });
    place.thread.updatedAt = later(place.thread.updatedAt);
    // Copies the value just set instead of reading the clock again, so both times of one edit
    // agree.
    place.thread.editedAt = place.thread.updatedAt;
    call.world.changes.emit({ kind: 'threadEdited', ...place });
  }),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/resolve', (call) =>
    setResolved(call, true),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/unresolve', (call) =>
    setResolved(call, false),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/read', (call) => {
    const place = findThread(call);
    const { threadsRead } = useOf(place.board, call.user.id);
    const known = threadsRead.get(place.thread.id);
    // The mark never moves back. With 500 known, a request for 300 keeps 500 and one for 700 sets
    // 700; only the time of the request is renewed in both cases. This matters when requests from
    // two windows arrive out of order.
    const until = Math.max(call.body.number('read_until'), known?.until ?? 0);
    const mark = { until, at: Date.now() };
    threadsRead.set(place.thread.id, mark);
    call.world.changes.emit({ kind: 'threadRead', ...place, userId: call.user.id, mark });
  }),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/move', (call) => {
    const place = findThread(call);
    // The right is checked before the new position is read, so somebody without it is refused
    // whatever the body holds.
    checkMayClear(call, place.board, place.thread.creatorId);
    place.thread.position = readPosition(call);
    place.thread.updatedAt = later(place.thread.updatedAt);
    call.world.changes.emit({ kind: 'threadMoved', ...place });
    return { thread: threadRecord(place.page, place.thread) };
  }),
  signedIn('DELETE /attachments/board/:boardId/page/:pageId/thread/:threadId', (call) => {
    const place = findThread(call);
    checkMayClear(call, place.board, place.thread.creatorId);
    // The thread was found in this same array and nothing is awaited in between, so indexOf can't
    // give -1, with which splice would take the last thread instead. The place still holds the
    // removed thread for the event.
    place.page.threads.splice(place.page.threads.indexOf(place.thread), 1);
    call.world.changes.emit({ kind: 'threadDeleted', ...place });
  }),

  signedIn('POST /attachments/board/:boardId/page/:pageId/thread/:threadId/comments', (call) => {
    const place = findThread(call);
    const now = Date.now();
    // Comments are numbered within their thread, not across the board. The text counts toward the
    // same limit per person and board as threads and stickers do.
    const comment = {
      id: newId(),
      creatorId: call.user.id,
      createdAt: now,
      editedAt: now,
      message: readMessage(call, place.board),
      order: place.thread.lastCommentOrder + 1,
    };
    place.thread.lastCommentOrder = comment.order;
    place.thread.comments.push(comment);
    call.world.changes.emit({ kind: 'commentAdded', ...place, comment });
    return { comment: commentRecord(place.thread, comment) };
  }),
  signedIn(
    'PUT /attachments/board/:boardId/page/:pageId/thread/:threadId/comment/:commentId/message',
    (call) => {
      const place = findComment(call);
      checkAuthor(call, place.comment.creatorId);
      // The comment passes itself as former, so that its old text is not added to the new one in
      // the sum.
      place.comment.message = readMessage(call, place.board, { former: place.comment });
      place.comment.editedAt = Date.now();
      call.world.changes.emit({ kind: 'commentEdited', ...place });
    },
  ),
  signedIn(
    'DELETE /attachments/board/:boardId/page/:pageId/thread/:threadId/comment/:commentId',
    (call) => {
      const place = findComment(call);
      checkMayClear(call, place.board, place.comment.creatorId);
      // Only this comment goes; lastCommentOrder stays, so after deleting number 3 of 3 the next
      // comment is number 4.
      place.thread.comments.splice(place.thread.comments.indexOf(place.comment), 1);
      call.world.changes.emit({ kind: 'commentDeleted', ...place });
    },
  ),

  signedIn('POST /attachments/board/:boardId/page/:pageId/stickers', (call) => {
    const { board, page } = findPlace(call);
    const localId = call.body.text('local_id', 64);
    // The local id is chosen by the client, so two people may come up with the same one. Comparing
    // the creator too keeps one person's sticker from being returned as another's.
    const isKnown = (each: Sticker) => each.localId === localId && each.creatorId === call.user.id;
    // Browsers repeat by themselves what got no answer.
    const known = localId && page.stickers.find(isKnown);
    // A repeated request gets the sticker that is already there, with no second event and no new
    // order number, so other clients don't see it twice.
    if (known) return { sticker: stickerRecord(page, known) };
    const now = Date.now();
    // A sticker's text may be at most 20 long, far less than a message. As with threads, a refusal
    // while the object is built leaves counter and page as they were.
    const sticker: Sticker = {
      id: newId(),
      localId,
      creatorId: call.user.id,
      createdAt: now,
      updatedAt: now,
      position: readPosition(call),
      message: readMessage(call, board, { length: 20 }),
      order: board.lastStickerOrder + 1,
    };
    board.lastStickerOrder = sticker.order;
    page.stickers.push(sticker);
    // The event carries the local id as well as the sticker, which has an id of its own from the
    // service.
    call.world.changes.emit({ kind: 'stickerAdded', board, page, sticker, localId });
    return { sticker: stickerRecord(page, sticker) };
  }),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/sticker/:stickerId/move', (call) => {
    const place = findSticker(call);
    // The same rule as for threads: its author, or somebody who may change the board.
    checkMayClear(call, place.board, place.sticker.creatorId);
    place.sticker.position = readPosition(call);
    place.sticker.updatedAt = later(place.sticker.updatedAt);
    call.world.changes.emit({ kind: 'stickerMoved', ...place });
    return { sticker: stickerRecord(place.page, place.sticker) };
  }),
  signedIn('DELETE /attachments/board/:boardId/page/:pageId/sticker/:stickerId', (call) => {
    const place = findSticker(call);
    checkMayClear(call, place.board, place.sticker.creatorId);
    // Removal goes by identity in the array that findSticker has just searched, and the event
    // follows when the sticker is already gone from the page.
    place.page.stickers.splice(place.page.stickers.indexOf(place.sticker), 1);
    call.world.changes.emit({ kind: 'stickerDeleted', ...place });
  }),

  signedIn('PUT /attachments/board/:boardId/stickers/read', (call) => {
    // The right to read is enough, because this changes only the user's own record of use and
    // nothing that others see pinned.
    const use = useOf(findBoard(call, call.at.boardId, 'read'), call.user.id);
    // Stickers have one mark for the whole board, while threads have one each. It too can only
    // grow, and a first request is compared with 0.
    const until = Math.max(call.body.number('read_until'), use.stickersRead?.until ?? 0);
    use.stickersRead = { until, at: Date.now() };
  }),
  ...(['threads', 'stickers'] as const).flatMap((what) => {
    // Makes the handler for one of the two states. The key is put together from the kind, giving
    // threadsShow or stickersShow, and the 'as const' above keeps those names exact for the
    // compiler.
    const set = (shown: boolean) => (call: SignedInCall<'boardId'>) => {
      useOf(findBoard(call, call.at.boardId, 'read'), call.user.id)[`${what}Show`] = shown;
    };
    // Two routes for each kind, four in all: PUT shows and DELETE hides. Only the user's own
    // setting is changed; the threads and stickers themselves stay.
    return [
      signedIn(`PUT /attachments/board/:boardId/${what}/show`, set(true)),
      signedIn(`DELETE /attachments/board/:boardId/${what}/show`, set(false)),
    ];
  }),
];
