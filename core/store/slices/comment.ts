/*
 * Reduces comment actions into a list of threads plus notes of what was last added, changed or
 * removed. Held threads aren't edited: updateThread finds one by id, asks a callback for the
 * fields to set, and puts a changed clone in its place. updateMarkedThread does the same and also
 * records the result in updatedThread. A callback that returns no fields, or none that differ,
 * leaves the state object as it was.
 */
import type { AnnotationPosition } from '../../model/annotations/position';
import type { CommentThread } from '../../model/comments/comment-thread';
import { removeItems, sortByOrder, updateItems } from '../lists';
import { shouldUpdateFields } from '../map-state';
import { change, slice } from '../slice';
import { withoutAuthor, withParticipant } from './participants';

/** The threads as the older comment service has them. */
export interface CommentState {
  commentPosition: AnnotationPosition | null;
  commentThreads: CommentThread[];
  currentThreadId: string;
  /** What the last change added, changed or removed. */
  addedThread: CommentThread | null;
  updatedThread: CommentThread | null;
  removedThread: CommentThread | null;
  /** A thread that views hold apart from the list. */
  unattachedThread: CommentThread | null;
}

type ThreadFields = Partial<Omit<CommentThread, 'clone' | 'readOrder' | 'isRead'>>;
type ThreadUpdate = (thread: CommentThread) => ThreadFields;

/** Replaces the thread by a changed copy. */
function updateThread(state: CommentState, threadId: string, update: ThreadUpdate): CommentState {
  const held = state.commentThreads.find((thread) => thread.thread_id === threadId);
  const fields = held && update(held);
  if (!fields || !shouldUpdateFields<ThreadFields>(held, fields)) return state;
  // Assigning to the held thread itself would change it under whoever still has the old state.
  const updated = Object.assign(held.clone(), fields);
  return change(state, {
    commentThreads: state.commentThreads.map((thread) => (thread === held ? updated : thread)),
  });
}

/** The same for what shows on the thread's marker, so that the canvas draws it anew. */
function updateMarkedThread(state: CommentState, threadId: string, update: ThreadUpdate) {
  const next = updateThread(state, threadId, update);
  if (next === state) return state;
  // Looked up in next, so that updatedThread is the very object in the list.
  const updatedThread = next.commentThreads.find((thread) => thread.thread_id === threadId) ?? null;
  return change(next, { updatedThread });
}

function withoutComment(thread: CommentThread, commentId: string): ThreadFields {
  const deleted = thread.comments.find((comment) => comment.comment_id === commentId);
  // An unknown comment id yields no fields, which updateThread takes as no change.
  if (!deleted) return {};
  const comments = thread.comments.filter((comment) => comment !== deleted);
  const users = withoutAuthor(thread, deleted.creator, comments);
  // When nobody would remain, the former users stay instead of an empty list.
  return { comments, users: users.length > 0 ? users : thread.users };
}

export const commentSlice = slice<CommentState>(
  {
    commentPosition: null,
    commentThreads: [],
    currentThreadId: '',
    addedThread: null,
    updatedThread: null,
    removedThread: null,
    unattachedThread: null,
  },
  {
    SET_COMMENT_POSITION: (state, { commentPosition }) => change(state, { commentPosition }),
    SET_COMMENT_THREADS: (state, { commentThreads }) => change(state, { commentThreads }),
    SET_CURRENT_THREAD_ID: (state, { currentThreadId }) => change(state, { currentThreadId }),
    SET_UNATTACHED_COMMENT: (state, { thread }) => change(state, { unattachedThread: thread }),

    // A thread with a known id is ignored, even if its content differs, and addedThread keeps its
    // value; a new one goes to the front.
    ADD_THREAD: (state, { thread }) =>
      state.commentThreads.some((held) => held.thread_id === thread.thread_id)
        ? state
        : change(state, {
            commentThreads: [thread, ...state.commentThreads],
            addedThread: thread,
          }),
    DELETE_THREAD: (state, { threadId }) => {
      const removedThread = state.commentThreads.find((thread) => thread.thread_id === threadId);
      if (!removedThread) return state;
      // Deleting the current thread also clears the selection and the comment position; for
      // another thread both stay.
      return change(state, {
        commentThreads: removeItems(state.commentThreads, (thread) => thread === removedThread),
        removedThread,
        ...(state.currentThreadId === threadId
          ? { currentThreadId: '', commentPosition: null }
          : {}),
      });
    },
    // Goes through updateThread, so updatedThread keeps its value.
    EDIT_THREAD_MESSAGE: (state, { threadId, message }) =>
      updateThread(state, threadId, () => ({ message })),
    RESOLVE_THREAD: (state, { threadId, resolved }) =>
      updateMarkedThread(state, threadId, () => ({ resolved })),
    // The mark only moves forward: a record with read_until equal to or below the held one is
    // ignored.
    SET_READ_RECORD: (state, { readRecord }) =>
      updateMarkedThread(state, readRecord.thread_id, (thread) =>
        thread.readRecord && thread.readRecord.read_until >= readRecord.read_until
          ? {}
          : { readRecord },
      ),
    UPDATE_THREAD_POSITION_MAGNET: (state, { updatedThread: moved }) => {
      const { x, y, magnet_id, offset_x, offset_y, update_at } = moved;
      return updateMarkedThread(state, moved.thread_id, (held) => {
        const place = { x, y, magnet_id, offset_x, offset_y };
        // Equal times count as outdated: with 10 held, a move at 10 is ignored and one at 30 is
        // taken. A missing or zero update_at skips this test, and the held time is then kept.
        const isOutdated = update_at && held.update_at >= update_at;
        // Only the place is compared, so a later time without a move doesn't change the thread.
        if (isOutdated || !shouldUpdateFields<ThreadFields>(held, place)) return {};
        return { ...place, update_at: update_at || held.update_at };
      });
    },

    // A comment whose id is held is ignored; otherwise the comments are put in order again and the
    // author joins the users.
    ADD_COMMENT: (state, { comment }) =>
      updateMarkedThread(state, comment.thread_id, ({ comments, users }) =>
        comments.some(({ comment_id }) => comment_id === comment.comment_id)
          ? {}
          : {
              comments: sortByOrder([...comments, comment]),
              users: withParticipant(users, comment.creator),
            },
      ),
    DELETE_COMMENT: (state, { threadId, commentId }) =>
      updateThread(state, threadId, (thread) => withoutComment(thread, commentId)),
    // A comment with another id or the same text returns itself; only the edited one is cloned.
    EDIT_COMMENT_MESSAGE: (state, { threadId, commentId, message }) =>
      updateThread(state, threadId, ({ comments }) => ({
        comments: updateItems(comments, (comment) =>
          comment.comment_id === commentId && comment.message !== message
            ? Object.assign(comment.clone(), { message })
            : comment,
        ),
      })),
  },
);
