/*
 * Offers the thread and comment calls with flat arguments. The methods that write split message,
 * position or read mark from the ids, form the body in the service's names and pass it to
 * `annotationOperations`; the lists and `deleteCommentThread` go to the frame directly. Three
 * methods are the annotation functions themselves under other names, so changes there show here at
 * once.
 */
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { BoardRef, PageRef } from '../refs';
import { annotationOperations } from './annotations';
import { type CommentRef, pagePath, type ThreadRef, threadPath } from './paths';

interface Message {
  message: string;
}
interface Position {
  x: number;
  y: number;
  offsetX?: number;
  offsetY?: number;
  magnetId?: string;
}
type Answer = Record<string, unknown>;

/**
 * Picks its fields by name, so a whole thread object can be passed in without its ids getting into
 * the body.
 */
const positionBody = ({ x, y, magnetId, offsetX, offsetY }: Position) => ({
  x,
  y,
  magnet_id: magnetId,
  offset_x: offsetX,
  offset_y: offsetY,
});

/** The older way to the same threads: plain arguments, bodies written here. */
export const commentOperations = (api: RequestFrame) => {
  const annotations = annotationOperations(api);

  return {
    getCommentThreads: (page: PageRef) => api.json<Answer>({ path: `${pagePath(page)}/threads` }),

    getThreadsByBoard: ({ boardId }: BoardRef) =>
      api.json<Answer>({ path: path`/attachments/board/${boardId}/threads` }),

    getThreadReadRecords: ({ boardId }: BoardRef) =>
      api.json<Answer>({ path: path`/attachments/board/${boardId}` }),

    getCommentsOfThread: (thread: ThreadRef) =>
      api.json<Answer>({ path: `${threadPath(thread)}/comments` }),

    // `thread` still holds the position beside the ids. Spreading all of it does no harm, as
    // `addAnnotationThread` takes only the page's ids for the address and sends only `body`. With
    // `message` "Hi", `x` 1 and `y` 2, the body has these three values, and the other keys are
    // `undefined`.
    createThread: ({ message, ...thread }: PageRef & Message & Position) =>
      annotations.addAnnotationThread({
        ...thread,
        body: { message, ...positionBody(thread) },
      }),

    createComment: ({ message, ...thread }: ThreadRef & Message) =>
      annotations.addThreadComment({ ...thread, body: { message } }),

    editCommentThread: ({ message, ...thread }: ThreadRef & Message) =>
      annotations.editAnnotationThread({ ...thread, body: { message } }),

    // Goes to the frame itself and sends no body, which `deleteAnnotationThread` would demand.
    deleteCommentThread: (thread: ThreadRef) => api.delete({ path: threadPath(thread) }),

    editCommentMessage: ({ message, ...comment }: CommentRef & Message) =>
      annotations.editThreadComment({ ...comment, body: { message } }),

    deleteComment: annotations.deleteThreadComment,
    resolveThread: annotations.resolveAnnotationThread,
    unresolveThread: annotations.unresolveAnnotationThread,

    readThread: ({ readUntil, ...thread }: ThreadRef & { readUntil: number }) =>
      annotations.readAnnotationThread({ ...thread, body: { read_until: readUntil } }),

    moveThread: (thread: ThreadRef & Position) =>
      annotations.moveAnnotationThread({ ...thread, body: positionBody(thread) }),
  };
};
