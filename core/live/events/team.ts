/*
 * Brings changes of the workspace into the store: folders are added to and deleted from the
 * channels directly, while boards and members go to saga triggers. Messages that carry a board
 * share withBoard, which converts it with the props of the moment and dispatches the action made
 * from it. A message that lacks its folder or board is dropped without a word. For members, the
 * team's id comes from the event around the message.
 */
import type * as pb from '#protocol';
import { type BoardInfo, type BoardType, boardTypes } from '../../model/boards/board-info';
import { isPlimSource } from '../../model/boards/sources';
import type { AppAction } from '../../store/actions';
import { channel } from '../../store/actions/channel';
import { trigger } from '../../store/actions/trigger';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { _protoToBoard, _protoToFolder, toTeamRole } from './team-records';

/** Folders, boards and members of the workspace for which the socket is open. */
export class TeamEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    team_add_folder: (props, added) => {
      const folder = added.getFolder();
      if (!folder) return;
      // The source is checked when the function's turn comes, from the handler's current props. If
      // the user has switched to another source by then, the function returns undefined and no
      // folder is added.
      props.dispatch(() =>
        isPlimSource(this.props?.source)
          ? channel.addChannels([_protoToFolder(folder, props)])
          : undefined,
      );
    },
    team_delete_folder: ({ dispatch }, deleted) => {
      const folderIds = [deleted.getFolderId()];
      dispatch(channel.deleteChannels(folderIds));
      dispatch(channel.sagaOnFoldersDeleted(folderIds));
    },

    team_create_board: (props, created) =>
      withBoard(props, created, trigger.sagaOnTeamCreateBoard, boardTypes.NORMAL),
    // Templates use the same trigger as new boards; the board type in the record tells them apart.
    team_create_template: (props, created) =>
      withBoard(props, created, trigger.sagaOnTeamCreateBoard, boardTypes.TEMPLATE),
    team_move_board: (props, moved) =>
      withBoard(
        props,
        moved,
        (board) => trigger.sagaOnTeamMoveBoard(moved.getSource(), board),
        boardTypes.NORMAL,
      ),
    // No type is given here or for a soft delete, so the record has no boardType from this
    // handler.
    team_undelete_board: (props, restored) =>
      withBoard(props, restored, trigger.sagaOnTeamUndeleteBoard),
    team_soft_delete_board: (props, deleted) =>
      withBoard(props, deleted, trigger.sagaOnTeamDeleteBoard),
    // A hard delete needs the id alone, so no board is converted and an unknown share type can't
    // stop it.
    team_hard_delete_board: ({ dispatch }, deleted) =>
      dispatch(trigger.sagaOnTeamHardDeleteBoard(deleted.getBoardId())),

    team_add_user: ({ dispatch }, added, teamEvent) =>
      dispatch(
        trigger.sagaOnTeamAddUser(
          teamEvent.getTeamId(),
          added.getUser()?.getId() ?? '',
          toTeamRole(added.getRole()),
        ),
      ),
    team_remove_user: ({ dispatch }, removed, teamEvent) =>
      dispatch(trigger.sagaOnTeamRemoveUser(teamEvent.getTeamId(), removed.getUserId())),
    team_assign_user_role: ({ dispatch }, assigned, teamEvent) =>
      dispatch(
        trigger.sagaOnTeamAssignUserRole(
          teamEvent.getTeamId(),
          assigned.getUserId(),
          toTeamRole(assigned.getRole()),
        ),
      ),
  };
}

/** Dispatches what is to happen with the board that an action carries. */
function withBoard(
  props: GuestSocketProps,
  action: { getBoard(): pb.Board | undefined },
  makeAction: (board: BoardInfo) => AppAction,
  boardType?: BoardType,
): void {
  const board = action.getBoard();
  if (!board) return;
  // Conversion comes before the dispatch, so a board with an unknown share type throws and nothing
  // is dispatched. Spreading an undefined boardType adds no key at all, rather than a key that
  // holds undefined.
  props.dispatch(makeAction({ ..._protoToBoard(board, props), ...(boardType && { boardType }) }));
}
