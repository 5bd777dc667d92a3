import { all, call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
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
    const requests = groupBoardsByTeam(boards).map(({ teamId = '', boards }) =>
      call(getApi().deleteBoards, { boardIds: idsOf(boards), teamId, channelId }),
    );
    const endDeletion = startOwnDeletion(idsOf(boards));
    try {
      const untold = yield* decideOver(boards, true, withSlowNotice(all(requests)));
      yield* all(untold.map((board) => put(deletionReport(board, channelId))));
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
    const untold = yield* decideOver(boards, false, all(requests));
    const { sagaOnUserBoardUpdate } = actions.trigger;
    yield* all(
      untold.map(({ boardId }) => put(sagaOnUserBoardUpdate(UserBoardActions.RECOVER, boardId))),
    );
  },
  log: (error) => `Failed to undelete boards: ${error}`,
});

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
