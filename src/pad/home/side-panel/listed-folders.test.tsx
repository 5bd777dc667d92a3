/*
 * Checks the folder filter in the personal space: of two folders only the starred one is listed at
 * first, and once the source is google the other joins it, though neither folder has changed in
 * the store.
 */
import { expect, test } from 'vitest';
import { actions, mockChannel } from '#core';
import { atWork } from '../../testing/at-work';
import { useListedFolders } from './listed-folders';

test('the column shows starred folders, and all of them where none can have a star', async () => {
  const folder = { ...mockChannel, type: 'folder', isCreator: true } as const;
  const { store, use } = await atWork(
    actions.channel.setChannels(
      [
        { ...folder, channelId: 'trips', isStarred: true },
        { ...folder, channelId: 'drafts' },
      ],
      '',
    ),
  );
  const listed = () => use(useListedFolders).map(({ channelId }) => channelId);
  expect(listed()).toEqual(['trips']);
  store.dispatch(actions.source.setSource('google'));
  expect(listed()).toEqual(['trips', 'drafts']);
});
