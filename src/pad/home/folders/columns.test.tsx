/*
 * Renders the folder list with one folder at two window widths and checks which column titles
 * appear: the people column is left out at 820 and shown at 1180.
 */
import { screen } from '@testing-library/react';
import { createRef } from 'react';
import { Dimensions } from 'react-native';
import { expect, test, vi } from 'vitest';
import { actions, mockChannel } from '#core';
import { atWork } from '../../testing/at-work';
import { FolderListPage } from '.';

test.each([
  { held: 'upright', width: 820, shown: ['Name', 'Last edited'] },
  { held: 'across', width: 1180, shown: ['Name', 'People', 'Last edited'] },
])('on a tablet held $held, names of folders have room', async ({ width, shown }) => {
  // The width is given to `Dimensions` and to the store alike, so both sources agree.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height: 1000, scale: 1, fontScale: 1 });
  const plans = { ...mockChannel, channelId: 'F', name: 'Plans', type: 'folder' } as const;
  const { draw } = await atWork(
    actions.ui.setWindowSize(width, 1000),
    actions.channel.setChannels([plans], 'F'),
  );
  const { unmount } = draw(<FolderListPage place={createRef()} />);
  const labels = ['Name', 'People', 'Last edited'];
  // Filtering keeps the order of `labels`, so `shown` has to follow it. A surplus title fails as a
  // missing one does.
  expect(labels.filter((label) => screen.queryByText(label))).toEqual(shown);
  unmount();
});
