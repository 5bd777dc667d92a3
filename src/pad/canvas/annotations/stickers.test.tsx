/*
 * Checks when adding an own sticker also marks stickers as read: the board must still be the open
 * one, and nobody else's sticker may be unread. Each test lets the request succeed with order 3
 * and then looks at which actions were started.
 */
import { expect, test } from 'vitest';
import { Avatar, actions, annotationType, IdleBoard, StickerAnnotation } from '#core';
import { atWork } from '../../testing/at-work';
import { useAddStickerAnnotation } from './stickers';

const board = (boardId: string) => actions.channel.setActiveBoard({ ...IdleBoard, boardId });

test.each([
  ['counts as read', 'b', ['SAGA_ADD_ANNOTATION', 'SAGA_STICKERS_READ']],
  ['says nothing of a board that was opened meanwhile', 'next', ['SAGA_ADD_ANNOTATION']],
])('an own sticker %s', async (_, nextId, types) => {
  const { store, started, work, use } = await atWork(board('b'));
  const sticker = use(useAddStickerAnnotation)('👍');
  work.outcome = { errMsg: 'success', data: Object.assign(sticker, { order: 3 }) };
  // In the second case `next` is open by the time the callback compares the board with `b`.
  store.dispatch(board(nextId));
  await Promise.resolve();
  expect(started.map(({ type }) => type)).toEqual(types);
});

test('an own sticker leaves those of others unread', async () => {
  const creator = new Avatar({ userId: 'somebody' });
  const { started, work, use } = await atWork(
    board('b'),
    actions.ui.setAttachmentsLoaded(true),
    actions.annotation.setAnnotations(annotationType.Sticker, [
      new StickerAnnotation({ id: 'theirs', order: 2, creator }),
    ]),
  );
  // The read mark counts as 0 without a record, so order 2 is still unread.
  const sticker = use(useAddStickerAnnotation)('👍');
  work.outcome = { errMsg: 'success', data: Object.assign(sticker, { order: 3 }) };
  await Promise.resolve();
  expect(started.map(({ type }) => type)).toEqual(['SAGA_ADD_ANNOTATION']);
});
