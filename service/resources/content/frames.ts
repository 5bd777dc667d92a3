/*
 * Lists, adds, changes, moves and deletes the frames of a page. The order of page.frames is the
 * order in which clients get them, and the overview is one of them and can't be deleted. Changing
 * routes look up the board with the right to write, alter the page's own objects in place and then
 * emit a change, so listeners find the new state when they are told.
 */
import { makeFrame } from '../../actions/make-board';
import { badRequest, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import type { Board } from '../../records/boards';
import { newId } from '../../records/ids';
import { Direction, type Frame, OVERVIEW, type Page, Transition } from '../../records/pages';
import { frameRecord } from '../../records/wire';
import { findBoard, findPage } from '../find';
import { readRect } from './pages';

interface Place {
  readonly board: Board;
  readonly page: Page;
  readonly frame: Frame;
}

/**
 * Board, page and frame are looked up from the outside in, and a missing frame ends the request
 * before anything is altered.
 */
function findFrame(call: SignedInCall<'boardId' | 'pageId' | 'frameId'>): Place {
  const board = findBoard(call, call.at.boardId, 'write');
  const page = findPage(board, call.at.pageId);
  const frame = page.frames.find((each) => each.id === call.at.frameId);
  if (!frame) throw notFound('The frame');
  return { board, page, frame };
}

/** Changes one frame and tells of it. */
function change(
  call: SignedInCall<'boardId' | 'pageId' | 'frameId'>,
  apply: (frame: Frame) => void,
) {
  // If apply throws, as it may while reading the body, nothing is emitted.
  const place = findFrame(call);
  apply(place.frame);
  call.world.changes.emit({ kind: 'frameChanged', ...place });
}

/** −1 and everything beyond the end mean last. */
const position = (index: number, length: number) =>
  index < 0 || index > length ? length : Math.trunc(index);

export const frameRoutes = [
  signedIn('GET /attachments/board/:boardId/frames', (call) => ({
    page_frames: findBoard(call, call.at.boardId, 'read').pages.map((page) => ({
      page_id: page.id,
      frames: page.frames.map(frameRecord),
    })),
  })),

  signedIn('POST /attachments/board/:boardId/page/:pageId/frames', (call) => {
    const board = findBoard(call, call.at.boardId, 'write');
    const page = findPage(board, call.at.pageId);
    const frame = makeFrame(newId(), readRect(call));
    // Worked out before the frame is added, so the present length is a valid index and means the
    // end. The event carries this number and not the −1 that was sent.
    const index = position(call.body.number('index'), page.frames.length);
    page.frames.splice(index, 0, frame);
    call.world.changes.emit({ kind: 'frameAdded', board, page, frame, index });
    return { frame: frameRecord(frame) };
  }),
  signedIn('DELETE /attachments/board/:boardId/page/:pageId/frame/:frameId', (call) => {
    const place = findFrame(call);
    if (place.frame.id === OVERVIEW) throw badRequest('the overview cannot be deleted');
    place.page.frames.splice(place.page.frames.indexOf(place.frame), 1);
    call.world.changes.emit({ kind: 'frameDeleted', ...place });
  }),

  signedIn('PUT /attachments/board/:boardId/page/:pageId/frame/:frameId/skip', (call) =>
    change(call, (frame) => {
      frame.skip = true;
    }),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/frame/:frameId/unskip', (call) =>
    change(call, (frame) => {
      frame.skip = false;
    }),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/frame/:frameId/rect', (call) =>
    change(call, (frame) => {
      frame.rect = readRect(call);
    }),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/frame/:frameId/transition', (call) =>
    change(call, (frame) => {
      // Both values are replaced together. One that is left out falls back to none and doesn't
      // keep its former value.
      frame.transition = call.body.choice('transition', Transition) ?? Transition.NONE;
      frame.direction = call.body.choice('direction', Direction) ?? '';
    }),
  ),
  signedIn('PUT /attachments/board/:boardId/page/:pageId/frame/:frameId/reorder', (call) => {
    const { board, page, frame } = findFrame(call);
    // The frame is taken out first, so the index counts among the others. Moving a in [overview,
    // a, b] to 2 leaves [overview, b] and gives [overview, b, a].
    page.frames.splice(page.frames.indexOf(frame), 1);
    page.frames.splice(position(call.body.number('index'), page.frames.length), 0, frame);
    call.world.changes.emit({ kind: 'framesReordered', board, page });
  }),
];
