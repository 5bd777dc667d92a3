/*
 * Checks how annotations behave when the user, the live session and a failing network get in each
 * other's way. The API stubs dispatch actions or throw while a request is under way, which puts
 * those events between the request and its reply. The first tests create a thread and a sticker,
 * and the last one moves and reads without a connection, then restores it and compares what the
 * service was told with what the store holds.
 */
import { expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { annotationType } from '../../model/annotations/kinds';
import { StickerAnnotation } from '../../model/annotations/sticker-annotation';
import { ThreadAnnotation } from '../../model/annotations/thread-annotation';
import { Avatar } from '../../model/guests/avatar';
import { type AppAction, actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { outcomeOf, startStore } from '../testing';

const { annotation, channel, sticker, thread } = actions;
const { CommentThread, Sticker } = annotationType;
/**
 * Places differ in `worldX` alone, so `at(1)` and another `at(1)` are equal places in separate
 * objects.
 */
const at = (worldX: number) => ({ worldX, worldY: 2, magnetId: '0', offsetX: 0, offsetY: 0 });
const mark = (place: ReturnType<typeof at> | null) =>
  annotation.setActivePosition(CommentThread, place);

// Each row gives what the user does, the actions for it, and whether the new thread should open.
// The place marked beforehand is `at(1)`, so marking `at(1)` again still opens the thread, while
// `at(9)`, no place or another active thread prevents it.
test.each<[string, AppAction[], boolean]>([
  ['waits', [], true],
  ['has marked the same place anew', [mark(at(1))], true],
  ['has chosen another place', [mark(at(9))], false],
  ['has given up the place', [mark(null)], false],
  ['reads another thread', [annotation.setActiveId(CommentThread, 'other')], false],
])('a new thread opens for a user who %s: %s', async (_, meanwhile, opens) => {
  const store = startStore(channel.setActiveBoard(makeBoard('b')), mark(at(1)));
  const thread = { thread_id: 't', page_id: 'p', x: 1, y: 2, message: '', order: 1 };
  // The actions run inside the stub, after the workflow has noted the marked place and before it
  // gets the reply.
  vi.spyOn(getApi(), 'addAnnotationThread').mockImplementation(async () => {
    for (const action of meanwhile) store.dispatch(action);
    return { thread: { ...thread, created_at: 1, update_at: 1, edit_at: 1, resolved: false } };
  });
  const body = { message: '', x: 1, y: 2 };
  await outcomeOf(store, (callback) =>
    annotation.sagaAddAnnotation(
      { type: CommentThread, boardId: 'b', pageId: 'p', body },
      new Avatar(),
      null,
      callback,
    ),
  );
  expect(store.getState().annotation.thread.lastAdded?.activeOnAdded).toBe(opens);
});

test('a sticker stays when only the answer to its maker got lost, and the session began anew', async () => {
  const store = startStore(channel.setActiveBoard(makeBoard('b')));
  const body = { message: '', x: 1, y: 2 };
  const local = StickerAnnotation.fromLocalCreation({ pageId: 'p', body }, new Avatar());
  const made = new StickerAnnotation({ id: 'made', pageId: 'p' });
  store.dispatch(annotation.add(local));
  vi.spyOn(getApi(), 'addAnnotationSticker').mockImplementation(async () => {
    // The live session tells of the sticker, linked to the local identifier, and then sends the
    // whole list anew. Only after that does the reply get lost, so the workflow has to find the
    // sticker in the store.
    store.dispatch(annotation.add(made, false, local.id));
    store.dispatch(annotation.setAnnotations(Sticker, [made]));
    throw new TypeError('lost');
  });
  const creation = { type: Sticker, boardId: 'b', pageId: 'p', body };
  const outcome = await outcomeOf(store, (callback) =>
    annotation.sagaAddAnnotation(creation, new Avatar(), local, callback),
  );
  expect(outcome).toMatchObject({ errMsg: 'success' });
  // One sticker, neither none nor two: the told one has taken the place of the local one.
  expect(store.getState().annotation.sticker.annotations).toHaveLength(1);
});

const talk = (id: string, worldX = 0) =>
  new ThreadAnnotation({ id, pageId: 'p', position: at(worldX), updateAt: new Date(0) });

test('a moved marker and what was read reach the service once the network is back', async () => {
  // The repeated tries wait on timers, which the test moves forward itself.
  vi.useFakeTimers();
  const store = startStore(
    channel.setActiveBoard(makeBoard('b')),
    annotation.setAnnotations(CommentThread, [talk('one'), talk('two')]),
  );
  const place = (id: string) =>
    store.getState().annotation.thread.annotations.find((each) => each.id === id)?.position.worldX;
  const told: string[] = [];
  let isConnected = false;
  // Without a connection this throws before noting anything, so `told` lists only what really
  // reached the service.
  const tell = (what: string) => {
    if (!isConnected) throw new TypeError('lost');
    told.push(what);
  };
  vi.spyOn(getApi(), 'moveAnnotationThread').mockImplementation(async ({ threadId, body }) => {
    tell(`${threadId} at ${body.x}`);
    return { thread: { update_at: 1 } } as never;
  });
  vi.spyOn(getApi(), 'readAnnotationThread').mockImplementation(async ({ threadId }) => {
    tell(`${threadId} read`);
    return { status: 200 };
  });
  vi.spyOn(getApi(), 'readStickers').mockImplementation(async () => {
    tell('stickers read');
    return { status: 200 };
  });
  const move = (threadId: string, x: number) =>
    store.dispatch(
      annotation.sagaMoveAnnotation({
        type: CommentThread,
        boardId: 'b',
        pageId: 'p',
        threadId,
        body: { x, y: 2 },
      }),
    );
  // Thread `one` is moved twice while nothing gets through. Only its last place, 7, is to be sent,
  // and the move of `two` must not be dropped because of it.
  move('one', 5);
  move('two', 6);
  move('one', 7);
  const read = { read_until: 3 };
  store.dispatch(
    thread.sagaRead({
      type: CommentThread,
      boardId: 'b',
      pageId: 'p',
      threadId: 'one',
      body: read,
    }),
  );
  store.dispatch(sticker.sagaRead({ boardId: 'b', body: read }));
  await vi.advanceTimersByTimeAsync(100);
  // The service tells what it knows to whoever comes back.
  store.dispatch(annotation.setAnnotations(CommentThread, [talk('one'), talk('two')]));
  // With the list above this sets the store back to the service's older knowledge: both threads at
  // 0 and nothing read.
  store.dispatch(sticker.setReadRecord(null));
  isConnected = true;
  await vi.advanceTimersByTimeAsync(2000);
  // Sorted, as the order in which the separate workflows get through does not matter. There is no
  // `one at 5`, since the later move replaced it.
  expect(told.sort()).toEqual(['one at 7', 'one read', 'stickers read', 'two at 6']);
  // The list sent on return had both at 0, so the unsent moves must win over it.
  expect([place('one'), place('two')]).toEqual([7, 6]);
  expect(store.getState().annotation.sticker.readRecord?.readUntil).toBe(3);
  vi.useRealTimers();
});
