/*
 * Translates store actions about boards and folders into events on the bus. For a board,
 * `tellDevice` derives up to two events from one action: the list it has left and the fields that
 * have changed. For folders, `tellDeviceOfFolders` sends either the deleted ids or the whole
 * current list, and only while the service's boards are the source shown.
 */
import type { SagaGenerator } from 'typed-redux-saga';
import { EventBus } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import { isPlimSource } from '../../model/boards/sources';
import type { ChannelInfo } from '../../model/channels/channel-info';
import { isFolderChannel } from '../../model/channels/channel-kinds';
import { type SmartChannelId, SmartChannelIds } from '../../model/channels/smart-channels';
import type { ActionOf } from '../../store/actions';
import { fateReports, isGoneBy } from '../../store/fate-reports';
import type { UserBoardActions } from '../../store/vocabulary/session';
import { readState } from '../steps/state';

/**
 * Merging into `BusEvents` gives `emit` the argument types of these events.
 */
declare module '../../base/events/event-bus' {
  interface BusEvents {
    /** The list of this channel no longer has the board. */
    board_unlisted: [boardId: string, channelId: SmartChannelId];
    board_updated: [boardId: string, fields: Partial<BoardInfo>];
    /** The folders of the service that are listed now, in their order. */
    folders_updated: [folders: readonly ChannelInfo[]];
    folders_deleted: [folderIds: readonly string[]];
  }
}

const { ALL_BOARDS, DELETED_BOARDS, SHARED_WITH_ME, TEMPLATES } = SmartChannelIds;

/**
 * `as const` keeps the literal names, from which `BoardNews` gets its exact union of actions.
 */
export const boardNews = [...fateReports, 'UPDATE_BOARD_FIELDS'] as const;
type BoardNews = ActionOf<(typeof boardNews)[number]>;

const idOf = (news: BoardNews) => ('board' in news ? news.board.boardId : news.boardId);

/**
 * Actions without an entry lead to no `board_unlisted`. A `softDelete`, for example, takes a board
 * out of `ALL_BOARDS`, and a later `hard_delete` takes it out of `DELETED_BOARDS`.
 */
const unlistedBy: Partial<Record<UserBoardActions, SmartChannelId>> = {
  softDelete: ALL_BOARDS,
  hard_delete: DELETED_BOARDS,
  delete_template: TEMPLATES,
  unshared: SHARED_WITH_ME,
};

/**
 * For the device, which answers for the service's lists without a network: what has become of boards since
 * these were asked for, by the user's own doing and by others'.
 */
export function tellDevice(news: BoardNews): void {
  const boardId = idOf(news);
  const place = unlistedIn(news);
  const fields = fieldsOf(news);
  if (place) EventBus.default.emit('board_unlisted', boardId, place);
  if (fields) EventBus.default.emit('board_updated', boardId, fields);
}

function unlistedIn(news: BoardNews): SmartChannelId | undefined {
  switch (news.type) {
    case 'SAGA_ON_USER_BOARD_UPDATE':
      return unlistedBy[news.action];
    case 'SAGA_ON_TEAM_DELETE_BOARD':
      // A report whose board isn't marked as deleted takes it out of the shared list only.
      return news.board.isDeleted ? ALL_BOARDS : SHARED_WITH_ME;
    case 'SAGA_ON_TEAM_HARD_DELETE_BOARD':
      return DELETED_BOARDS;
  }
}

function fieldsOf(news: BoardNews): Partial<BoardInfo> | undefined {
  if (news.type === 'UPDATE_BOARD_FIELDS') return news.fields;
  // The comparison is strict, so an undefined result doesn't pass for a board that is back.
  const isBack = isGoneBy(news, idOf(news)) === false;
  return isBack ? { isDeleted: false } : undefined;
}

export const folderNews = [
  'ADD_CHANNELS',
  'UPDATE_CHANNEL',
  'DELETE_CHANNELS',
  'SET_FOLDER_STAR',
  'UPDATE_FOLDER_SHARE_TYPE',
] as const;

export function* tellDeviceOfFolders(
  news: ActionOf<(typeof folderNews)[number]>,
): SagaGenerator<void> {
  // Sagas see an action after the reducers have, so the channels read here already include the
  // change.
  const { source, channel } = yield* readState();
  if (!isPlimSource(source.source)) return;
  if (news.type === 'DELETE_CHANNELS') {
    EventBus.default.emit('folders_deleted', news.channelIds);
  } else {
    EventBus.default.emit('folders_updated', channel.channels.filter(isFolderChannel));
  }
}
