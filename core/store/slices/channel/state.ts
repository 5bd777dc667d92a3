import { AsyncStates } from '../../../model/async-states';
import { type BoardFilter, boardFilters } from '../../../model/boards/board-filters';
import { type BoardInfo, type BoardRecord, IdleBoard } from '../../../model/boards/board-info';
import { sortBoards } from '../../../model/boards/sort-boards';
import type { ChannelInfo } from '../../../model/channels/channel-info';
import { type FolderSort, folderSorts } from '../../../model/channels/folder-sorts';
import { SmartChannels } from '../../../model/channels/smart-channels';
import type { DelayedTask } from '../../actions';
import { updateItems } from '../../lists';
import { getActiveChannel } from '../../selectors/channels';
import { change } from '../../slice';
import { type BoardGridMode, boardGridModes } from '../../vocabulary/home';

export interface ListedChannel extends ChannelInfo {
  /** Where the loading of a folder's members stands. */
  asyncState?: AsyncStates;
}

export interface ChannelState {
  /** Smart channels and folders, in the order of the side list. */
  channels: ListedChannel[];
  activeChannelId: string;
  channelsState: AsyncStates;
  /** The boards of the active channel, as shown. */
  boards: BoardInfo[];
  boardsState: AsyncStates;
  /** The list could not be had: that it is empty says nothing. */
  isListUnknown: boolean;
  /** The open board; `IdleBoard` while none is. */
  activeBoard: BoardInfo;
  starredBoardIds: ReadonlySet<string>;
  /** In the order in which the user selected them. */
  selectedBoardIds: string[];
  boardGridMode: BoardGridMode;
  boardRecords: ReadonlyMap<string, BoardRecord>;
  /** Without a list of them there are only those of boards that were opened here since the start. */
  areRecordsListed: boolean;
  boardFilter: BoardFilter;
  folderSort: FolderSort;
  /** The boards of each channel as last shown, so that returning to it shows them at once. */
  cachedBoards: ReadonlyMap<string, BoardInfo[]>;
  /** What waits for a board to be open. */
  delayedTasks: ReadonlyMap<string, DelayedTask[]>;
}

export const initialChannelState: ChannelState = {
  channels: Object.values(SmartChannels),
  activeChannelId: '',
  channelsState: AsyncStates.IDLE,
  boards: [],
  boardsState: AsyncStates.IDLE,
  isListUnknown: false,
  activeBoard: IdleBoard,
  starredBoardIds: new Set(),
  selectedBoardIds: [],
  boardGridMode: boardGridModes.NORMAL,
  boardRecords: new Map(),
  areRecordsListed: false,
  boardFilter: boardFilters[0],
  folderSort: folderSorts[0],
  cachedBoards: new Map(),
  delayedTasks: new Map(),
};

/** Changes the lists to which the user may return. */
export function changeCached(
  state: ChannelState,
  update: (boards: BoardInfo[]) => BoardInfo[],
): ChannelState {
  const lists = [...state.cachedBoards.values()];
  const updated = updateItems(lists, update);
  if (updated === lists) return state;
  const channelIds = [...state.cachedBoards.keys()];
  const cachedBoards = new Map(channelIds.map((id, index) => [id, updated[index] ?? []]));
  return change(state, { cachedBoards });
}

/** The boards in the order that the active channel asks for. */
export function inActiveOrder(state: ChannelState, boards: BoardInfo[]): BoardInfo[] {
  const sort = getActiveChannel({ channel: state })?.sort;
  return sort ? sortBoards(boards, sort, state.boardRecords) : boards;
}
