/*
 * Passes on to the store what the user did to boards and folders, and which boards were added to
 * channels or taken from them. Messages about the user count only when their event names the user
 * of the current props; those about channels are filtered by channel id instead. Board actions are
 * translated through a table, and a code that isn't in it is logged and dropped. Board devices get
 * fewer removals than other users.
 */
import * as pb from '#protocol';
import { Log } from '../../base/logging/log';
import type { BoardPermissions } from '../../model/boards/sharing';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import { UserTypes } from '../../model/people/user-profile';
import { channel } from '../../store/actions/channel';
import { trigger } from '../../store/actions/trigger';
import { UserBoardActions } from '../../store/vocabulary/session';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

const { ActionCase } = pb.UserBoardAction;

/**
 * A message with no action set, or with one that the table lacks, finds nothing here and ends in
 * the error log.
 */
const userBoardActions: ReadonlyMap<number, UserBoardActions> = new Map([
  [ActionCase.STAR, UserBoardActions.STAR],
  [ActionCase.UNSTAR, UserBoardActions.UNSTAR],
  [ActionCase.CREATE, UserBoardActions.CREATE],
  [ActionCase.SOFT_DELETE, UserBoardActions.SOFT_DELETE],
  [ActionCase.RECOVER, UserBoardActions.RECOVER],
  [ActionCase.HARD_DELETE, UserBoardActions.HARD_DELETE],
  [ActionCase.CREATE_TEMPLATE, UserBoardActions.CREATE_TEMPLATE],
  [ActionCase.DELETE_TEMPLATE, UserBoardActions.DELETE_TEMPLATE],
  [ActionCase.SHARED, UserBoardActions.SHARED],
  [ActionCase.UNSHARED, UserBoardActions.UNSHARED],
  [ActionCase.OPEN, UserBoardActions.OPEN],
]);

/** A board device keeps showing its board, whatever becomes of it in the lists. */
const deletions: readonly UserBoardActions[] = [
  UserBoardActions.SOFT_DELETE,
  UserBoardActions.HARD_DELETE,
];

/** These lists are told of their boards by other events. */
const selfKeptChannels: readonly string[] = [
  SmartChannelIds.STARRED_BOARDS,
  SmartChannelIds.PRIVATE_BOARDS,
  SmartChannelIds.DELETED_BOARDS,
  SmartChannelIds.SHARED_WITH_ME,
  SmartChannelIds.TEMPLATES,
];

/** What the user did to boards and folders, here or elsewhere, and which boards channels hold. */
export class UserBoardsEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    user_board_action: ({ dispatch, userId, userType }, boardAction, userEvent) => {
      if (userEvent.getUserId() !== userId) return;
      const action = userBoardActions.get(boardAction.getActionCase());
      if (!action) {
        Log.errorNR(`Unknown action in USER_BOARD_ACTION: ${boardAction.getActionCase()}`);
        return;
      }
      // On a device SOFT_DELETE and HARD_DELETE stop here, while UNSHARED, for example, still goes
      // on.
      if (userType === UserTypes.DEVICE && deletions.includes(action)) return;
      // Both values belong to one kind of action each: an OPEN has a time and no permission, a
      // SHARED has a permission and no time, and a STAR has neither.
      const openAt = boardAction.getOpen()?.getOpenAt();
      const permission = boardAction.getShared()?.getPerm() as BoardPermissions | undefined;
      dispatch(trigger.sagaOnUserBoardUpdate(action, boardAction.getBoardId(), openAt, permission));
    },
    user_folder_action: ({ userId }, folderAction, userEvent) => {
      if (userEvent.getUserId() !== userId) return;
      if (folderAction.hasStar() || folderAction.hasUnstar()) {
        const folderId = folderAction.getFolderId();
        // One of the two is set in this branch, so false means that the star was taken away.
        const isStarred = folderAction.hasStar();
        // The folder's id is part of the name, which keeps the stars of different folders apart.
        this.show(`star of ${folderId}`, () => channel.setFolderStar(folderId, isStarred));
      } else {
        Log.errorNR(`Unknown action in USER_FOLDER_ACTION: ${folderAction.getActionCase()}`);
      }
    },

    add_boards: ({ dispatch }, addBoards, channelEvent) => {
      const channelId = channelEvent.getChannelId();
      // Handling these channels here as well would bring the same boards in by two ways.
      if (selfKeptChannels.includes(channelId)) return;
      dispatch(trigger.sagaOnAddBoardsToChannel(channelId, addBoards.getBoardIdsList()));
    },
    delete_boards: ({ dispatch, userType }, deleteBoards, channelEvent) => {
      const channelId = channelEvent.getChannelId();
      // A device ignores removals from every channel, yet add_boards still takes additions for it.
      if (selfKeptChannels.includes(channelId) || userType === UserTypes.DEVICE) return;
      dispatch(trigger.sagaOnDeleteBoardsFromChannel(channelId, deleteBoards.getBoardIdsList()));
    },
  };
}
