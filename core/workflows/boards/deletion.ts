import { all, call, put } from 'typed-redux-saga';
import { fromHere, getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import { isPlimSource } from '../../model/boards/sources';
import {
  isAllBoardsChannel,
  isDeletableSmartChannel,
  isRecentChannel,
  isSharedChannel,
  isSmartChannels,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { actions } from '../../store/actions';
import { UserBoardActions } from '../../store/vocabulary/session';
import { readState } from '../steps/state';
import { withSlowNotice } from '../steps/with-slow-notice';
import { workflow } from '../workflow';
import { decideOver } from './fate';
import { groupBoardsByTeam, idsOf } from './group-by-team';
import { startOwnDeletion } from './own-deletions';

// What follows from the user's own deletions is left to the workflows for reports of the live
// session, so that both end in the same state.

export const deleteBoards = workflow<'SAGA_DELETE_BOARDS'>({
  *steps({ channel, deleteBoards: boards }) {
    const channelId = isDeletableSmartChannel(channel.channelId)
      ? channel.channelId
      : SmartChannelIds.ALL_BOARDS;
    let meant = boards;
    // The user may have gone on to another place by the time that the trash is looked through.
    const remove = fromHere(() =>
      Promise.all(
        groupBoardsByTeam(meant).map(({ teamId = '', boards }) =>
          getApi().deleteBoards({ boardIds: idsOf(boards), teamId, channelId }),
        ),
      ),
    );
    const endDeletion = startOwnDeletion(idsOf(boards));
    try {
      if (isTrashChannel(channelId)) meant = yield* withSlowNotice(stillInTrash(boards));
      const untold = yield* decideOver(meant, true, withSlowNotice(call(remove)));
      yield* all(untold.map((board) => put(deletionReport(board, channelId))));
      yield* reportRestored(boards.filter((board) => !meant.includes(board)));
    } finally {
      endDeletion();
    }
  },
  errorAs: 'data',
});

export const undeleteBoards = workflow<'SAGA_UNDELETE_BOARDS'>({
  *steps({ undeleteBoards: boards }) {
    const requests = groupBoardsByTeam(boards).map(({ teamId = '', boards }) =>
      call(getApi().undeleteBoards, { boardIds: idsOf(boards), teamId }),
    );
    yield* reportRestored(yield* decideOver(boards, false, withSlowNotice(all(requests))));
  },
  log: (error) => `Failed to undelete boards: ${error}`,
});

function* reportRestored(boards: BoardInfo[]) {
  const { sagaOnUserBoardUpdate } = actions.trigger;
  yield* all(
    boards.map(({ boardId }) => put(sagaOnUserBoardUpdate(UserBoardActions.RECOVER, boardId))),
  );
}

/**
 * The service erases whatever it is told to. Somebody may have restored some of the boards since the trash
 * on the screen was listed.
 */
function* stillInTrash(boards: BoardInfo[]) {
  const isDoubtful = ({ isDeleted, source }: BoardInfo) => isDeleted && isPlimSource(source);
  const trash = yield* all(
    groupBoardsByTeam(boards.filter(isDoubtful)).map(({ teamId }) =>
      call(getApi('plim').listBoards, { channelId: SmartChannelIds.DELETED_BOARDS, teamId }),
    ),
  );
  const trashed = new Set(trash.flatMap((listed) => idsOf(listed.boards)));
  return boards.filter((board) => !isDoubtful(board) || trashed.has(board.boardId));
}

/** Boards went away with their channel; some of them the user can still reach in other ways. */
export const onDeleteBoards = workflow<'SAGA_ON_DELETE_BOARDS'>({
  *steps({ boardIds, channelId }) {
    const { boards } = yield* call(getApi().getBoardByIds, { boardIds });
    const reachable = idsOf(boards);
    const gone = boardIds.filter((boardId) => !reachable.includes(boardId));

    const { activeBoard, activeChannelId } = (yield* readState()).channel;
    if (boardIds.includes(activeBoard.boardId)) {
      const board = boards.find(({ boardId }) => boardId === activeBoard.boardId);
      yield* put(
        board
          ? actions.channel.updateBoardFields(board.boardId, board)
          : actions.ui.setHomeVisible(true),
      );
    }
    if (activeChannelId === channelId) {
      yield* put(actions.channel.deleteBoards(boardIds));
    } else if (!isSmartChannels(activeChannelId)) {
      yield* put(actions.channel.updateBoardsFolderId(reachable, ''));
    }
    if (isAllBoardsChannel(activeChannelId) || isRecentChannel(activeChannelId)) {
      yield* put(actions.channel.deleteBoards(gone));
    }
  },
  errorAs: 'data',
});

/** What the live session would say of a board that was deleted in a channel. */
function deletionReport(board: BoardInfo, channelId: string) {
  const { boardId, teamId } = board;
  const { sagaOnTeamDeleteBoard, sagaOnTeamHardDeleteBoard, sagaOnUserBoardUpdate } =
    actions.trigger;
  if (isWorkspaceTeam(teamId)) {
    if (isTrashChannel(channelId)) return sagaOnTeamHardDeleteBoard(boardId);
    // There only the share ends.
    const isDeleted = !isSharedChannel(channelId);
    return sagaOnTeamDeleteBoard({ ...board, isDeleted });
  }
  const { UNSHARED, HARD_DELETE, DELETE_TEMPLATE, SOFT_DELETE } = UserBoardActions;
  if (isSharedChannel(channelId)) return sagaOnUserBoardUpdate(UNSHARED, boardId);
  if (isTrashChannel(channelId)) return sagaOnUserBoardUpdate(HARD_DELETE, boardId);
  if (isTemplatesChannel(channelId)) return sagaOnUserBoardUpdate(DELETE_TEMPLATE, boardId);
  return sagaOnUserBoardUpdate(SOFT_DELETE, boardId);
}
