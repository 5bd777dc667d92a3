/*
 * Creates, edits, moves, marks and deletes the comment threads and stickers of a board's pages. A
 * method with a body splits it off its single argument and builds the address from the ids that
 * remain, so the two cannot mix. Calls that return a record go through `api.json`; the others hand
 * back the plain reply of a PUT or DELETE. No field is renamed on the way in or out.
 */
import type { PositionData } from '../../../model/annotations/position';
import type { StickerData } from '../../../model/annotations/sticker-annotation';
import type { ThreadData } from '../../../model/annotations/thread-annotation';
import type { CommentData } from '../../../model/annotations/thread-comment';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { BoardRef, PageRef } from '../refs';
import { type CommentRef, commentPath, pagePath, type ThreadRef, threadPath } from './paths';

interface StickerRef extends PageRef {
  stickerId: string;
}
interface WithBody<Body> {
  body: Body;
}
type Message = WithBody<{ message: string }>;
/**
 * Message and position lie side by side in one flat object.
 */
type NewAnnotation = WithBody<PositionData & { message: string; local_id?: string }>;
/**
 * Reading is recorded as one number that says how far, not as a list of what was read.
 */
type ReadMark = WithBody<{ read_until: number }>;

/**
 * Takes the sticker's id off and leaves the page to `pagePath`: board `b1`, page `p1` and sticker
 * `s1` give `/attachments/board/b1/page/p1/sticker/s1`.
 */
const stickerPath = ({ stickerId, ...page }: StickerRef) =>
  pagePath(page) + path`/sticker/${stickerId}`;

/** Comment threads and stickers on a page; callers bring each body in the service's own writing. */
export const annotationOperations = (api: RequestFrame) => {
  // `json` is set only together with a body; calls without one, such as resolving, send just
  // method and address. An empty object counts as a body, since it is truthy.
  const put = (place: string, body?: object) => {
    const request = { method: 'PUT', path: place } as const;
    return api.request(body ? { ...request, json: true, body } : request);
  };
  // One address for both directions: PUT turns the display on and DELETE turns it off, for the
  // whole board.
  const showPath = (boardId: string, kind: 'threads' | 'stickers') =>
    path`/attachments/board/${boardId}/${kind}/show`;

  return {
    addAnnotationThread: ({ body, ...page }: PageRef & NewAnnotation) =>
      api.json<{ thread: ThreadData }>({
        method: 'POST',
        path: `${pagePath(page)}/threads`,
        json: true,
        body,
      }),

    addAnnotationSticker: ({ body, ...page }: PageRef & NewAnnotation) =>
      api.json<{ sticker: StickerData }>({
        method: 'POST',
        path: `${pagePath(page)}/stickers`,
        json: true,
        body,
      }),

    // The type allows no keys in the body, so callers pass an empty object.
    deleteAnnotationThread: ({ body, ...thread }: ThreadRef & WithBody<Record<string, never>>) =>
      api.delete({ path: threadPath(thread), body }),

    deleteAnnotationSticker: ({ body, ...sticker }: StickerRef & WithBody<Record<string, never>>) =>
      api.delete({ path: stickerPath(sticker), body }),

    // Only `update_at` is declared of the answer; the caller already knows the position, having
    // just sent it.
    moveAnnotationThread: ({ body, ...thread }: ThreadRef & WithBody<PositionData>) =>
      api.json<{ thread: Pick<ThreadData, 'update_at'> }>({
        method: 'PUT',
        path: `${threadPath(thread)}/move`,
        json: true,
        body,
      }),

    moveAnnotationSticker: ({ body, ...sticker }: StickerRef & WithBody<PositionData>) =>
      api.json<{ sticker: Pick<StickerData, 'update_at'> }>({
        method: 'PUT',
        path: `${stickerPath(sticker)}/move`,
        json: true,
        body,
      }),

    editAnnotationThread: ({ body, ...thread }: ThreadRef & Message) =>
      put(`${threadPath(thread)}/message`, body),

    // The last word of the address names the state wanted, so a second call asks for the same
    // state and does not turn it over.
    resolveAnnotationThread: (thread: ThreadRef) => put(`${threadPath(thread)}/resolve`),
    unresolveAnnotationThread: (thread: ThreadRef) => put(`${threadPath(thread)}/unresolve`),

    readAnnotationThread: ({ body, ...thread }: ThreadRef & ReadMark) =>
      put(`${threadPath(thread)}/read`, body),

    addThreadComment: ({ body, ...thread }: ThreadRef & Message) =>
      api.json<{ comment: CommentData }>({
        method: 'POST',
        path: `${threadPath(thread)}/comments`,
        json: true,
        body,
      }),

    deleteThreadComment: (comment: CommentRef) => api.delete({ path: commentPath(comment) }),

    editThreadComment: ({ body, ...comment }: CommentRef & Message) =>
      put(`${commentPath(comment)}/message`, body),

    // The address holds no page, so the mark is for the board's stickers, whereas
    // `readAnnotationThread` marks a single thread.
    readStickers: ({ boardId, body }: BoardRef & ReadMark) =>
      put(path`/attachments/board/${boardId}/stickers/read`, body),

    setThreadsAlwaysShow: (boardId: string) => put(showPath(boardId, 'threads')),
    unsetThreadsAlwaysShow: (boardId: string) => api.delete({ path: showPath(boardId, 'threads') }),
    setStickersAlwaysShow: (boardId: string) => put(showPath(boardId, 'stickers')),
    unsetStickersAlwaysShow: (boardId: string) =>
      api.delete({ path: showPath(boardId, 'stickers') }),
  };
};
