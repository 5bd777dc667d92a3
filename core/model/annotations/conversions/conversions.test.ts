/*
 * Checks the conversions in both directions: service messages to annotations, moves to the REST
 * form, and annotations to canvas markers and back. Several cases feed in messages with parts
 * missing, since the conversions must yield a usable value instead of throwing. The messages for
 * whole boards come from the fixture, where times are given in milliseconds and turned into
 * nanoseconds.
 */
import { describe, expect, it } from 'vitest';
import * as pb from '#protocol';
import { Avatar } from '../../guests/avatar';
import { annotationType } from '../kinds';
import { StickerAnnotation } from '../sticker-annotation';
import { ThreadAnnotation } from '../thread-annotation';
import * as annotationUtils from '.';
import { attachments, nanoseconds } from './attachments.fixture';

/**
 * The magnet id is 2^53 + 1, which a JavaScript number can't hold: it would round to
 * 9007199254740992. The test thus fails if the id is ever passed through a number.
 */
const at = { worldX: 1, worldY: 2, magnetId: '9007199254740993', offsetX: 3, offsetY: 4 };

describe('the annotations of a board', () => {
  it('come with their people, open and unread threads first', () => {
    // The threads are listed in the reverse of the expected order, so the result shows that
    // sorting took place. `read` has three comments read until 3; `unread` has two read until 1.
    const message = attachments(
      [
        { id: 'resolved', at: 3, by: 'ada', resolved: true },
        { id: 'read', at: 2, by: 'ada', comments: ['bob', 'ada', 'bob'] },
        { id: 'unread', at: 1, by: 'ada', comments: ['gone', 'gone'] },
      ],
      ['ada', 'bob'],
      { read: 3, unread: 1 },
    );
    const { threads, stickers, stickersReadRecord } =
      annotationUtils.pbAttachmentsToAnnotations(message);
    // Bob comments twice on `read` but is listed once, because both comments share one avatar. The
    // user `gone` isn't described, so each of the two comments gets an unknown avatar of its own,
    // and both stay in the list.
    expect(threads.map(({ id, users }) => [id, users.map((user) => user.displayName)])).toEqual([
      ['unread', ['ADA', 'unknown', 'unknown']],
      ['read', ['ADA', 'BOB']],
      ['resolved', ['ADA']],
    ]);
    expect(threads[0]).toMatchObject({ pageId: 'p1', createdAt: new Date(1) });
    expect(stickers).toEqual([]);
    // The message has user records, but none for stickers.
    expect(stickersReadRecord).toBeNull();
  });

  it('are all there when the service sends no read records', () => {
    const { threads } = annotationUtils.pbAttachmentsToAnnotations(attachments([{ id: 't' }]));
    expect(threads.map(({ id, isRead }) => [id, isRead])).toEqual([['t', false]]);
  });
});

// Neither a thread nor creator information is set; the page id still comes from the caller.
it('makes an annotation of an event that lacks its parts', () => {
  const thread = annotationUtils.pbAddThreadToAnnotation(new pb.AddThread(), 'p1');
  expect(thread).toMatchObject({ pageId: 'p1', creator: { displayName: 'unknown' } });
});

it('tells a move in the form of the REST API', () => {
  const move = new pb.UpdateSticker.MoveAction().setX(1).setMagnetId('7');
  const { Sticker } = annotationType;
  // The 1.5 milliseconds lose their fraction and become 1, and the coordinates that the move
  // doesn't set come out as 0.
  expect(annotationUtils.pbMoveActionToUpdateData(Sticker, move, 's', nanoseconds(1.5))).toEqual({
    type: Sticker,
    id: 's',
    update_at: 1,
    position: { x: 1, y: 0, magnet_id: '7', offset_x: 0, offset_y: 0 },
  });
});

describe('markers on the canvas', () => {
  const creator = new Avatar({ userId: 'ada', displayName: 'Ada' });
  const sticker = new StickerAnnotation({ id: 's', position: at, creator, message: '👍' });
  const thread = new ThreadAnnotation({ id: 't', order: -1 });

  it('keep type, place and state on the way there and back', () => {
    const sent = annotationUtils.createPbConfigs([sticker, thread], 'bob');
    // The trip through bytes shows what survives the wire format, not just what the setters
    // stored.
    const received = pb.AnnotationConfigs.deserializeBinary(sent.serializeBinary());
    const [first, second] = received.getConfigsList();
    expect(first?.getStickerState()?.toObject()).toEqual({
      message: '👍',
      creatorName: 'Ada',
      byCurrentUser: false,
    });
    expect(first && annotationUtils.pbConfigToType(first)).toBe(annotationType.Sticker);
    const state = first?.getAnnotationState();
    expect(state && annotationUtils.pbStateToPosition(state)).toEqual(at);

    // The thread keeps its negative order, and its default position is attached to nothing.
    expect(second?.getCommentState()?.getOrder()).toBe(-1);
    expect(second?.getAnnotationState()?.getAnnotateOn()?.getMagnetId()).toBe('0');
  });

  it('are read where the canvas leaves parts out', () => {
    const { AnnotationConfig, AnnotationState } = pb.AnnotationConfigs;
    expect(annotationUtils.pbConfigToType(new AnnotationConfig())).toBe(
      annotationType.CommentThread,
    );
    expect(annotationUtils.pbStateToPosition(new AnnotationState()).magnetId).toBe('0');
  });
});

it('compares positions field by field, with one way of being attached to nothing', () => {
  const { positionEquals } = annotationUtils;
  // A copy is equal, so values count and not object identity; one differing field is enough to
  // make positions unequal.
  expect(positionEquals(at, { ...at })).toBe(true);
  expect(positionEquals(at, { ...at, worldX: 2 })).toBe(false);
  expect(positionEquals({ ...at, magnetId: '' }, { ...at, magnetId: '0' })).toBe(true);
});
