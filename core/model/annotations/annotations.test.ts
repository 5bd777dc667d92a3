/*
 * Checks the rules of the annotation values: when a thread counts as read, which read records it
 * accepts, that clones are independent, and what filters let through. It also follows a sticker's
 * identifier from its local creation to the link with the service's one. The identifier maps
 * belong to the module and not to an annotation, so they are emptied after each test to keep one
 * test's links out of the next.
 */
import { afterEach, expect, it } from 'vitest';
import { Avatar } from '../guests/avatar';
import { StickerFilter, ThreadFilter, threadFilterState } from './filters';
import * as ids from './local-ids';
import { StickerAnnotation } from './sticker-annotation';
import { ThreadAnnotation } from './thread-annotation';
import { ThreadComment } from './thread-comment';

afterEach(ids.clearIdMaps);

const readUntil = (order: number) => ({ threadId: 't', readUntil: order, readAt: new Date() });
/**
 * The orders have a gap on purpose: reading is measured by a comment's order and not by the number
 * of comments. With `readUntil` 4 the thread is still unread, although it has only three comments,
 * because the last one has order 5.
 */
const comments = [1, 2, 5].map((order) => new ThreadComment({ order }));

it.each([
  ['all comments', { comments, readRecord: readUntil(5) }, true],
  ['not the last one', { comments, readRecord: readUntil(4) }, false],
  ['no record', { comments }, false],
  ['nothing to read', { readRecord: readUntil(0) }, true],
])('knows whether a thread is read: %s', (_, fields, isRead) => {
  const thread = new ThreadAnnotation(fields);
  expect(thread.isRead).toBe(isRead);
  expect(new ThreadFilter(threadFilterState.Unread).apply(thread)).toBe(!isRead);
});

it('takes only read records that reach further', () => {
  const thread = new ThreadAnnotation({ readRecord: readUntil(4) });
  // The thread is read until 4, so a record for 4 brings nothing new and is refused like the one
  // for 3.
  expect([3, 4, 5].map((order) => thread.acceptsReadRecord(readUntil(order)))).toEqual([
    false,
    false,
    true,
  ]);
});

it('changes a clone without its original', () => {
  const thread = new ThreadAnnotation({ id: 't', comments, createdAt: new Date(1) });
  const clone = thread.clone();
  expect(clone).toEqual(thread);
  clone.comments = [];
  expect(thread.comments).toHaveLength(3);
});

it('knows a sticker of this device under both identifiers once the service has answered', () => {
  const body = { x: 1, y: 2, message: '👍' };
  const { id } = StickerAnnotation.fromLocalCreation({ pageId: 'p', body }, new Avatar());
  expect(id).toMatch(/^[0-9a-z]{16}$/);
  // Until the service has answered, a local identifier translates to itself, so callers can
  // translate without asking first whether a link exists.
  expect([ids.hasLocalId(id), ids.isLinked(id), ids.toServerId(id)]).toEqual([true, false, id]);

  ids.linkId(id, 'server');
  expect([ids.isLinked(id), ids.toServerId(id), ids.toLocalId('server')]).toEqual([
    true,
    'server',
    id,
  ]);

  ids.clearIdMaps();
  // With the maps empty, `toLocalId` gives back what it was given, here the service's identifier.
  expect([ids.hasLocalId(id), ids.hasServerId('server'), ids.toLocalId('server')]).toEqual([
    false,
    false,
    'server',
  ]);
});

it('tells the canvas about a filter even when it lets everything through', () => {
  const all = new ThreadFilter(threadFilterState.All);
  // Two bytes and not none: the field is written even with the value 0, so the canvas can tell a
  // filter that shows everything from no filter at all.
  expect([...all.toPbFilter().serializeBinary()]).toEqual([0x08, 0x00]);
  const anySticker = new StickerFilter('');
  expect([...anySticker.toPbFilter().serializeBinary()]).toEqual([0x12, 0x00]);
  expect(anySticker.apply(new StickerAnnotation({ message: '👍' }))).toBe(true);
  expect(new StickerFilter('👎').apply(new StickerAnnotation({ message: '👍' }))).toBe(false);
});
