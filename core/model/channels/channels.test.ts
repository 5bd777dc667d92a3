/*
 * Checks how channels are ordered, classified and named, and how folders are sorted, using small
 * lists made by hand. The real smart channels serve as input beside made-up ones from the
 * `channel` helper.
 */
import { expect, test } from 'vitest';
import type { ChannelInfo, ChannelType } from './channel-info';
import { isAuthRequireChannel, isFolderChannel, isSmartChannels } from './channel-kinds';
import { getChannelDisplayName } from './channel-name';
import { folderSorts } from './folder-sorts';
import { SmartChannelIds, SmartChannels } from './smart-channels';
import { sortChannels } from './sort-channels';

/**
 * The name doubles as the identifier unless one is given, so a made-up channel does not count as
 * smart by its identifier.
 */
function channel(name: string, type: ChannelType, channelId = name): ChannelInfo {
  return { channelId, name, type };
}

test('smart channels, then folders, then the channels of teams by name', () => {
  const channels = [
    channel('b', 'channel'),
    channel('z', 'folder'),
    SmartChannels.RECENT,
    channel('C', 'channel'),
    channel('a', 'team_folder'),
    channel('a', 'channel'),
    SmartChannels.ALL_BOARDS,
  ];
  const names = sortChannels(channels).map(({ name }) => name);
  // The first 'a' is the team folder, which stays behind 'z' because folders keep their order; the
  // second is the channel. 'C' follows 'b' since case is ignored.
  expect(names).toEqual(['Recent', 'All Boards', 'z', 'a', 'a', 'b', 'C']);
});

test('every smart channel is known by its identifier', () => {
  const entries = Object.entries(SmartChannels);
  // Joining the keys checks their order as well as their presence.
  expect(entries.map(([key]) => key).join(' ')).toBe(
    'ALL_BOARDS DELETED_BOARDS TEMPLATES STARRED_BOARDS SHARED_WITH_ME TEAM_BOARDS RECENT PRIVATE_BOARDS SEARCH',
  );
  for (const [key, { channelId }] of entries) {
    expect(channelId).toBe(`smart.${key}`);
    expect(isSmartChannels(channelId)).toBe(true);
  }
  // The prefix alone is not enough; the whole identifier must be known.
  expect(isSmartChannels('smart.OTHER')).toBe(false);
  expect(isSmartChannels(channel('any', 'smart_channel'))).toBe(true);
  expect(isSmartChannels(undefined)).toBe(false);
});

test('folders of a team are folders, and need a signed-in user like any other', () => {
  expect(isFolderChannel(channel('a', 'team_folder'))).toBe(true);
  expect(isFolderChannel(channel('a', 'channel'))).toBe(false);
  // `every` also passes an index and the array, which the check ignores.
  expect(['', 'folder-id', SmartChannelIds.RECENT].every(isAuthRequireChannel)).toBe(true);
  expect(isAuthRequireChannel(SmartChannelIds.TEMPLATES)).toBe(false);
});

test('only the names of smart channels are translated', () => {
  const translate = (id: string) => `name of ${id}`;
  expect(getChannelDisplayName(SmartChannels.RECENT, translate)).toBe('name of smart.RECENT');
  expect(getChannelDisplayName(SmartChannels.RECENT)).toBe('Recent');
  expect(getChannelDisplayName(channel('a', 'folder'), translate)).toBe('a');
  // The Slack prefix is looked at before the translation, so `translate` is not called here.
  expect(getChannelDisplayName(channel('a', 'channel', 'slack.1'), translate)).toBe('# a');
});

// In the last row 'c' is from 2023 and 'a' from 2020, while 'B' has no date, counts as time 0 and
// comes last.
test.each([
  ['A2Z', 'a B c'],
  ['Z2A', 'c B a'],
  ['LASTMODIFIED', 'c a B'],
])('folders by %s: %s', (id, order) => {
  const folders = [
    { name: 'B' },
    // The device keeps milliseconds as digits, the service sends dates.
    { name: 'c', lastEditAt: '1700000000000' },
    { name: 'a', lastEditAt: '2020-01-01T00:00:00Z' },
  ];
  // With an unknown id this would be undefined, and the default sort would leave 'B c a', which
  // matches no row.
  const compare = folderSorts.find((sort) => sort.id === id)?.compare;
  expect(
    folders
      .sort(compare)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(order);
});
