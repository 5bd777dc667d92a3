/*
 * Drives the comment slice through adding, editing, resolving, moving and deleting, starting from
 * one thread by ann with a reply by bob. One test checks what changes, the other that actions
 * without news return the very same state.
 */
import { expect, test } from 'vitest';
import { Comment, CommentThread, ThreadRecord } from '../../model/comments/comment-thread';
import { Avatar } from '../../model/guests/avatar';
import { actions } from '../actions';
import { afterwards, stateAfter } from '../testing';

const { comment } = actions;
const ann = new Avatar({ userId: 'ann' });
const bob = new Avatar({ userId: 'bob' });
const thread = (fields = {}) =>
  new CommentThread({ thread_id: 't', creator: ann, users: [ann], ...fields });
const reply = new Comment({ thread_id: 't', comment_id: 'c', creator: bob });

/**
 * The thread is made current so that deleting it later can be seen to clear currentThreadId.
 */
const board = stateAfter(
  comment.addThread(thread({ update_at: 10 })),
  comment.addComment(reply),
  comment.setCurrentThreadId('t'),
);

test('follows a thread of the older service through its life', () => {
  expect(board.comment.updatedThread?.users).toEqual([ann, bob]);
  // The held update_at is 10: the move at 30 is taken and raises it to 30, so the move at 20 is
  // ignored and x stays 5.
  const state = afterwards(
    board,
    comment.editCommentMessage('t', 'c', 'Hi'),
    comment.resolveThread('t', true),
    comment.setReadRecord(new ThreadRecord({ thread_id: 't', read_until: 2 })),
    comment.updateThreadsPositionAndMagnet(thread({ x: 5, update_at: 30 })),
    comment.updateThreadsPositionAndMagnet(thread({ x: 7, update_at: 20 })),
  );
  expect(state.comment.commentThreads).toMatchObject([
    { x: 5, resolved: true, readRecord: { read_until: 2 }, comments: [{ message: 'Hi' }] },
  ]);
  // Bob wrote nothing else in the thread, so he leaves its users.
  const left = afterwards(state, comment.deleteComment('t', 'c'));
  expect(left.comment.commentThreads[0]?.users).toEqual([ann]);
  expect(afterwards(left, comment.deleteThread('t')).comment).toMatchObject({
    commentThreads: [],
    currentThreadId: '',
    removedThread: { thread_id: 't' },
  });
});

test('stays as it is when news comes twice or concerns nothing held', () => {
  // The last move has a new x but the same update_at, 10, and equal times count as old.
  for (const same of [
    comment.addThread(thread()),
    comment.addComment(reply),
    comment.addComment(new Comment({ thread_id: 'x' })),
    comment.setReadRecord(new ThreadRecord({ thread_id: 't' })),
    comment.deleteComment('t', 'x'),
    comment.updateThreadsPositionAndMagnet(thread({ x: 5, update_at: 10 })),
  ]) {
    expect(afterwards(board, same)).toBe(board);
  }
});
