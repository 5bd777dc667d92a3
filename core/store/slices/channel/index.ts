/*
 * Merges the four tables of channel cases into one slice; when authentication goes idle, the whole
 * channel state returns to its initial value.
 */
import { slice } from '../../slice';
import { boardGridCases } from './board-grid';
import { boardListCases } from './board-list';
import { boardRecordCases } from './board-records';
import { channelListCases } from './channel-list';
import { initialChannelState } from './state';

export type { ChannelState, ListedChannel } from './state';

export const channelSlice = slice(initialChannelState, {
  ...channelListCases,
  ...boardListCases,
  ...boardRecordCases,
  ...boardGridCases,
  SET_AUTH_IDLE: () => initialChannelState,
});
