/*
 * Answers the actions that concern a single comment thread, its comments and the text typed into
 * it. Most cases hand updateThread a function that derives the new fields from the held thread; it
 * clones the thread, sorts the list and returns the same state if nothing differs. Cases that go
 * through updateMarkedThread also set lastUpdated. Threads and comments in the state are never
 * changed in place, since earlier states still hold them.
 */
import { sortCommentThreads } from '../../../model/annotations/order';
import type { ThreadAnnotation } from '../../../model/annotations/thread-annotation';
import { sortByOrder, updateItems } from '../../lists';
import { shouldUpdateFields } from '../../map-state';
import { change, slice } from '../../slice';
import { withoutAuthor, withParticipant } from '../participants';
import { initialAnnotationState, type ThreadListState } from './state';

type ThreadFields = Partial<
  Pick<ThreadAnnotation, 'message' | 'resolved' | 'readRecord' | 'users' | 'comments'>
>;
/**
 * An empty result means that there is nothing to change.
 */
type ThreadUpdate = (thread: ThreadAnnotation) => ThreadFields;

/** Replaces the thread by a changed copy and puts the list in order again. */
function updateThread(state: ThreadListState, threadId: string, update: ThreadUpdate) {
  const held = state.annotations.find(({ id }) => id === threadId);
  const fields = held && update(held);
  // Covers an unknown thread as well as fields that hold these values already.
  if (!fields || !shouldUpdateFields<ThreadFields>(held, fields)) return state;
  const updated = Object.assign(held.clone(), fields);
  const annotations = state.annotations.map((thread) => (thread === held ? updated : thread));
  // Sorts in place, which is allowed only because map has just made a new array.
  sortCommentThreads(annotations);
  return change(state, { annotations });
}

/** The same for what shows on the thread's marker, so that the canvas draws it anew. */
function updateMarkedThread(state: ThreadListState, threadId: string, update: ThreadUpdate) {
  const next = updateThread(state, threadId, update);
  // An action without effect must not set lastUpdated.
  if (next === state) return state;
  const lastUpdated = next.annotations.find(({ id }) => id === threadId) ?? null;
  return change(next, { lastUpdated });
}

function withoutComment(thread: ThreadAnnotation, commentId: string): ThreadFields {
  const deleted = thread.comments.find((comment) => comment.commentId === commentId);
  if (!deleted) return {};
  const comments = thread.comments.filter((comment) => comment !== deleted);
  // The author's place among the users depends on the comments that remain, so these are passed on
  // without the deleted one.
  return { comments, users: withoutAuthor(thread, deleted.creator, comments) };
}

/** What happens inside the comment threads. */
export const threadReducer = slice<ThreadListState>(initialAnnotationState.thread, {
  THREAD_EDIT_MESSAGE: (state, { threadId, message }) =>
    updateThread(state, threadId, () => ({ message })),
  THREAD_RESOLVE: (state, { threadId, resolved }) =>
    updateMarkedThread(state, threadId, () => ({ resolved })),
  // A record that the thread does not accept, such as an older one, leaves the state as it is.
  THREAD_SET_READ_RECORD: (state, { readRecord }) =>
    updateMarkedThread(state, readRecord.threadId, (thread) =>
      thread.acceptsReadRecord(readRecord) ? { readRecord } : {},
    ),
  // A comment may be reported twice; the second report is recognised by its identifier.
  THREAD_ADD_COMMENT: (state, { comment }) =>
    updateMarkedThread(state, comment.threadId, (thread) =>
      thread.hasComment(comment.commentId)
        ? {}
        : {
            comments: sortByOrder([...thread.comments, comment]),
            users: withParticipant(thread.users, comment.creator),
          },
    ),
  THREAD_DELETE_COMMENT: (state, { threadId, commentId }) =>
    updateThread(state, threadId, (thread) => withoutComment(thread, commentId)),
  THREAD_EDIT_COMMENT_MESSAGE: (state, { threadId, commentId, message }) =>
    updateThread(state, threadId, ({ comments }) => ({
      comments: updateItems(comments, (comment) =>
        comment.commentId === commentId && comment.message !== message
          ? Object.assign(comment.clone(), { message })
          : comment,
      ),
    })),

  THREAD_SET_UNATTACHED: (state, { thread }) => change(state, { unattachedThread: thread }),
  THREAD_SAVE_INPUT_MESSAGE: (state, { threadId, message }) => {
    // No entry and an empty text mean the same here, so clearing what was never typed keeps the
    // state.
    if ((state.idToSavedInputMessage.get(threadId) ?? '') === message) return state;
    // Copied, because the previous state keeps the old map and a changed reference is what shows
    // the change.
    const idToSavedInputMessage = new Map(state.idToSavedInputMessage);
    if (message) idToSavedInputMessage.set(threadId, message);
    else idToSavedInputMessage.delete(threadId);
    return change(state, { idToSavedInputMessage });
  },
});
