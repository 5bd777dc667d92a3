/*
 * Lists, stores, shows and hides channels in the device's database. Listing names its user, while
 * the other operations work on the channels of `currentUser`.
 */
import type { OfflineModule } from '#native/offline';
import type { BoardDatabase } from './board-database';

export const channelOperations = (database: BoardDatabase) => {
  const setVisible = (channelIds: readonly string[], isVisible: boolean) =>
    database.change(({ channels }) =>
      channels.update(channelIds, (channel) => ({ ...channel, isVisible })),
    );
  return {
    // Filters by source alone: hidden channels are listed too, with `isVisible` set to `false`.
    listChannels: (userId, sources) =>
      database.read(
        async ({ channels }) =>
          (await channels.all()).filter(({ source }) => sources.includes(source)),
        userId,
      ),
    insertChannels: (given) =>
      database.change(async ({ channels }) => {
        channels.put(given);
        return given;
      }),
    showChannels: (channelIds) => setVisible(channelIds, true),
    hideChannels: (channelIds) => setVisible(channelIds, false),
  } satisfies Partial<OfflineModule>;
};
