/*
 * Checks how threads are built from protocol messages: who takes part in them and when they count
 * as read.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { attachments, threadInfo, user } from '../annotations/conversions/attachments.fixture';
import { createThreadFromAddThread, createThreadsFromAttachments } from './from-messages';

it('lists who takes part in the order of the described users', () => {
  const message = attachments(
    [{ id: 't', by: 'ada', comments: ['gone', 'bob', 'ada'] }],
    ['eve', 'bob', 'ada'],
  );
  const [thread] = createThreadsFromAttachments(message);
  // 'eve' is described but wrote nothing, and 'gone' wrote but is not described, so neither is
  // listed.
  expect(thread?.users.map(({ userId }) => userId)).toEqual(['bob', 'ada']);
  expect(thread?.creator.userId).toBe('ada');
  expect(thread?.comments.map(({ creator }) => creator.displayName)).toEqual([
    'unknown',
    'BOB',
    'ADA',
  ]);
});

it('counts a thread as unread until the service says otherwise, unless it is new', () => {
  const threads = [{ id: 'read', at: 1 }, { id: 'unread' }];
  // Reading until 0 is enough for a thread without comments, as its `readOrder` is 0 too.
  expect(
    createThreadsFromAttachments(attachments(threads, [], { read: 0 })).map((thread) => [
      thread.thread_id,
      thread.isRead,
    ]),
  ).toEqual([
    ['unread', false],
    ['read', true],
  ]);
  expect(createThreadsFromAttachments(attachments(threads))).toHaveLength(2);

  const added = new pb.AddThread().setThread(threadInfo({ id: 't' })).setCreatorInfo(user('ada'));
  // A new thread keeps the default record instead of null, and 0 >= 0 makes it read.
  expect(createThreadFromAddThread(added, 'p1').isRead).toBe(true);
});
