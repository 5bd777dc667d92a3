/*
 * Sends annotation actions through the store and checks what becomes of stickers and comment
 * threads: identifiers, moves, order, participants and unsent text. A state is built from actions
 * with stateAfter and carried further with afterwards. Where toBe compares two states, the action
 * must give back the very same object, because an action without effect may not look like a
 * change. The links between local and service identifiers live outside the state, so they are
 * emptied before each test.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { annotationType } from '../../../model/annotations/kinds';
import { clearIdMaps, genLocalId } from '../../../model/annotations/local-ids';
import { StickerAnnotation } from '../../../model/annotations/sticker-annotation';
import { ThreadAnnotation } from '../../../model/annotations/thread-annotation';
import { ThreadComment } from '../../../model/annotations/thread-comment';
import { Avatar } from '../../../model/guests/avatar';
import { actions } from '../../actions';
import { afterwards, stateAfter } from '../../testing';

const { annotation, thread } = actions;
const { CommentThread, Sticker } = annotationType;
/**
 * The time of 1000 is what the moves further down are measured against.
 */
const sticker = (id: string) => new StickerAnnotation({ id, updateAt: new Date(1000) });

// Without this, 'server' would still be linked to the local identifier of an earlier test, and a
// list that holds it would be renamed to that one.
beforeEach(clearIdMaps);

describe('a sticker made on this device', () => {
  test('stays one when the service confirms it, in whatever order the news arrives', () => {
    const local = genLocalId();
    // The second add carries the local identifier, so it links the two names and replaces the held
    // sticker instead of putting another in front.
    const state = stateAfter(
      annotation.add(sticker(local)),
      annotation.add(sticker('server'), false, local),
    );
    expect(state.annotation.sticker.annotations).toMatchObject([{ id: local }]);
    expect(state.annotation.sticker.lastUpdated?.id).toBe(local);
    // The first echo stops because 'server' is linked already; the second finds the held sticker
    // through that link. Neither may touch the state.
    for (const echo of [
      annotation.add(sticker('server'), false, local),
      annotation.add(sticker('server')),
    ]) {
      expect(afterwards(state, echo)).toBe(state);
    }
    // The active identifier is the local one, while the list and the deletion below use the
    // service's name.
    const chosen = afterwards(state, annotation.setActiveId(Sticker, local));
    const reloaded = afterwards(chosen, annotation.setAnnotations(Sticker, [sticker('server')]));
    // The canvas knows it by that name, also while the user holds it.
    expect(reloaded.annotation.sticker.annotations).toMatchObject([{ id: local }]);
    // Deleting by 'server' has to match both the listed sticker and the active identifier through
    // the link. The link outlives the sticker, so a late confirmation does not bring it back.
    for (const held of [chosen, reloaded]) {
      const deleted = afterwards(held, annotation.delete(Sticker, 'server'));
      expect(deleted.annotation.sticker).toMatchObject({ annotations: [], activeId: '' });
      expect(afterwards(deleted, annotation.add(sticker('server'), false, local))).toBe(deleted);
    }
  });

  test('keeps its name when a list sent anew has it before it is confirmed', () => {
    const local = genLocalId();
    // The list replaces the local sticker by 'server', which has no link yet. The confirmation
    // then makes the link, finds the listed sticker through it and gives it the local name.
    const state = stateAfter(
      annotation.add(sticker(local)),
      annotation.setAnnotations(Sticker, [sticker('server')]),
      annotation.add(sticker('server'), false, local),
    );
    expect(state.annotation.sticker.annotations).toMatchObject([{ id: local }]);
    const deleted = afterwards(state, annotation.delete(Sticker, 'server'));
    expect(deleted.annotation.sticker.annotations).toEqual([]);
  });

  test('of another device is simply added', () => {
    // The third argument is no local identifier of this device, so nothing is linked and the
    // sticker keeps the service's name.
    const state = stateAfter(annotation.add(sticker('server'), false, 'made elsewhere'));
    expect(state.annotation.sticker.lastAdded?.annotation.id).toBe('server');
  });
});

test('moves follow the service, also when they arrive out of order', () => {
  // The service's x ends up as worldX in the held position.
  const move = (update_at: number, x: number) =>
    annotation.updatePositionAndMagnet({
      type: Sticker,
      id: 's',
      update_at,
      position: { x, y: 0, magnet_id: '0' },
    });
  const placed = stateAfter(annotation.add(sticker('s')));
  // A move of the same time, 1000, is not newer and is dropped although x differs. The one at 2000
  // is newer but leads to where the sticker already is.
  expect(afterwards(placed, move(1000, 5))).toBe(placed);
  expect(afterwards(placed, move(2000, 0))).toBe(placed);
  // The move at 3000 sets x to 5 and the sticker's time to 3000, so the one at 2000, heard of
  // later, no longer counts.
  const moved = afterwards(placed, move(3000, 5), move(2000, 7));
  expect(moved.annotation.sticker.annotations).toMatchObject([{ position: { worldX: 5 } }]);
});

describe('a thread', () => {
  const [ann, bob] = ['ann', 'bob'].map((userId) => new Avatar({ userId })) as [Avatar, Avatar];
  // Each comment goes to the thread 'old', whatever its author.
  const comment = (commentId: string, creator: Avatar, order = 1) =>
    new ThreadComment({ threadId: 'old', commentId, creator, order });
  const newThread = (id: string, createdAt: number) =>
    new ThreadAnnotation({ id, createdAt: new Date(createdAt), creator: ann, users: [ann] });
  // Shared by the tests below, which works because the reducers copy threads and lists instead of
  // changing them.
  const board = stateAfter(
    annotation.setAnnotations(CommentThread, [newThread('new', 2), newThread('old', 1)]),
  );
  const listed = (state = board) => state.annotation.thread.annotations.map(({ id }) => id).join();

  test('is opened for its author, also when others have told of it before', () => {
    const made = new ThreadAnnotation({ id: 'made' });
    const told = afterwards(board, annotation.add(made));
    expect(told.annotation.thread.lastAdded?.activeOnAdded).toBe(false);
    // The thread is held already, so only lastAdded is replaced, now with activeOnAdded true; the
    // list stays the same array.
    const answered = afterwards(told, annotation.add(made, true)).annotation.thread;
    expect(answered.lastAdded).toMatchObject({ annotation: { id: 'made' }, activeOnAdded: true });
    expect(answered.annotations).toBe(told.annotation.thread.annotations);
  });

  test('goes behind the open ones when it is resolved, and the read ones', () => {
    const resolved = afterwards(board, thread.resolve('new', true));
    expect(listed(resolved)).toBe('old,new');
    expect(resolved.annotation.thread.lastUpdated?.id).toBe('new');
    // The thread in the earlier state is untouched, as the change was made on a clone.
    expect(board.annotation.thread.annotations[0]?.resolved).toBe(false);

    const readRecord = { threadId: 'new', readUntil: 3, readAt: new Date() };
    const read = afterwards(board, thread.setReadRecord(readRecord));
    expect(listed(read)).toBe('old,new');
    // A record that reads up to 2 is behind the held one, which reads up to 3, and is refused.
    expect(afterwards(read, thread.setReadRecord({ ...readRecord, readUntil: 2 }))).toBe(read);
  });

  test('knows who takes part in it', () => {
    const state = afterwards(
      board,
      thread.addComment(comment('1', bob)),
      thread.addComment(comment('2', bob)),
      thread.addComment(comment('3', ann)),
    );
    const people = (after = state) =>
      after.annotation.thread.annotations
        .find(({ id }) => id === 'old')
        ?.users.map(({ userId }) => userId)
        .join();
    // Two comments by bob add him once, and ann was there from the start as the creator.
    expect(people()).toBe('ann,bob');
    expect(afterwards(state, thread.addComment(comment('1', bob)))).toBe(state);
    const without = (...ids: string[]) =>
      afterwards(state, ...ids.map((id) => thread.deleteComment('old', id)));
    // Without '1' and '3', bob still has '2', and ann stays without any comment because the thread
    // is hers. Without '1' and '2', bob has none left and drops out.
    expect(people(without('1', '3'))).toBe('ann,bob');
    expect(people(without('1', '2'))).toBe('ann');
  });

  test('has its comments in their order, whichever was heard of first', () => {
    // The comment with order 2 arrives first, yet must end up behind the one with order 1.
    const state = afterwards(
      board,
      thread.addComment(comment('second', ann, 2)),
      thread.addComment(comment('first', bob, 1)),
    );
    const { annotations } = state.annotation.thread;
    const comments = annotations.find(({ id }) => id === 'old')?.comments;
    expect(comments?.map(({ commentId }) => commentId)).toEqual(['first', 'second']);
  });

  test('keeps what was typed until it is sent', () => {
    const typed = afterwards(board, thread.saveInputMessage('old', 'Hi'));
    expect(typed.annotation.thread.idToSavedInputMessage.get('old')).toBe('Hi');
    // Saving an empty text removes the entry, and a missing entry counts as empty, so saving it
    // once more changes nothing.
    const sent = afterwards(typed, thread.saveInputMessage('old', ''));
    expect(sent.annotation.thread.idToSavedInputMessage.size).toBe(0);
    expect(afterwards(sent, thread.saveInputMessage('old', ''))).toBe(sent);
  });
});
