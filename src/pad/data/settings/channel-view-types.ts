import type { ViewTypes } from '#core';
import { settings, type ViewTypesByUser } from './settings';

/** How each user wants the boards of a channel shown, in memory as well so that views need not wait. */
class ChannelViewTypes {
  current: ViewTypesByUser = {};
  private readonly unsaved = new Set<(types: ViewTypesByUser) => ViewTypesByUser>();

  async refresh(userId?: string): Promise<void> {
    const types = await settings.channelViewTypes.read();
    const known = userId === undefined ? types : { [userId]: {}, ...types };
    this.current = [...this.unsaved].reduce((types, change) => change(types), known);
  }

  async set(userId: string, channelId: string, viewType: ViewTypes): Promise<void> {
    const change = (types: ViewTypesByUser) => ({
      ...types,
      [userId]: { ...types[userId], [channelId]: viewType },
    });
    this.current = change(this.current);
    this.unsaved.add(change);
    await settings.channelViewTypes.change(change).finally(() => this.unsaved.delete(change));
  }
}

export const channelViewTypes = new ChannelViewTypes();
