import { call, delay, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import {
  isAllBoardsChannel,
  isFolderChannel,
  isRecentChannel,
  isSharedChannel,
  isSmartChannels,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { UserTypes } from '../../model/people/user-profile';
import { actions } from '../../store/actions';
import { getChannelPermission } from '../../store/permissions';
import { getActiveTeam } from '../../store/selectors';
import { isStillOpen } from '../steps/boards';
import { readState } from '../steps/state';
import { withSlowNotice } from '../steps/with-slow-notice';
import { noAnswer, workflow } from '../workflow';

export const newBoard = workflow<'SAGA_NEW_BOARD'>({
  *steps({ dist, boardName, options }, answer) {
    // A template is made by naming the channel; what other smart channels show follows by itself.
    const isNamed = dist.type === 'channel' || isTemplatesChannel(dist.channelId);
    const request = call(getApi().createBoard, {
      ...options,
      ...(yield* placeOf(dist)),
      channelId: isNamed ? dist.channelId : undefined,
      boardName,
    });
    return yield* runNewBoardFlow(dist, request, (board) => answer(madeIn(dist, board)));
  },
  log: creationFailure,
  errorAs: 'data',
});

export const newBoardFromTemplate = workflow<'SAGA_NEW_BOARD_FROM_TEMPLATE'>({
  *steps({ boardId, dist }, answer) {
    const place = yield* placeOf(dist);
    const request = call(getApi().createBoardFromTemplate, { boardId, ...place });
    return yield* runNewBoardFlow(dist, request, answer);
  },
  log: creationFailure,
  errorAs: 'data',
});

export const newBoardFromPdf = workflow<'SAGA_NEW_BOARD_FROM_PDF'>({
  *steps({ dist, fileId, boardName, options }, answer) {
    const { restrictedType, fixedType, backgroundColor } = options;
    const request = call(getApi().createPdfBoard, {
      ...(yield* placeOf(dist)),
      fileId,
      boardName,
      restrictedType,
      fixedType,
      backgroundColor,
    });
    return yield* runNewBoardFlow(dist, request, (board) => answer(madeIn(dist, board)));
  },
  log: creationFailure,
  errorAs: 'data',
});

/** Copies go to the root of the team when the user may not write where they were meant to go. */
export const cloneBoards = workflow<'SAGA_CLONE_BOARDS'>({
  *steps({ dist, boardIds }) {
    const { team, channel } = yield* readState();
    const isPlace = !isSmartChannels(dist) || isTemplatesChannel(dist.channelId);
    const permission = getChannelPermission(channel.channels, dist.channelId);
    const place =
      isPlace && permission === ChannelPermissions.WRITE
        ? { [isFolderChannel(dist) ? 'folderId' : 'channelId']: dist.channelId }
        : {};
    const reply = yield* call(getApi().cloneBoards, {
      boardIds,
      teamId: team.activeTeamId,
      ...place,
    });

    // The service tells of the copies through the live session, other sources hand them back.
    if ('boards' in reply) {
      const { activeChannelId } = (yield* readState()).channel;
      const isElsewhere = isSharedChannel(activeChannelId) || isStarredChannel(activeChannelId);
      if (!isElsewhere) yield* put(actions.channel.addBoards(reply.boards));
    } else if ([reply].flat().some(({ status }) => status !== 200)) {
      return noAnswer;
    }
  },
  log: 'Failed to clone boards: ',
});

function* placeOf(dist?: ChannelInfo) {
  const team = getActiveTeam(yield* readState());
  return { teamId: team?.teamId, folderId: isFolderChannel(dist) ? dist?.channelId : undefined };
}

const madeIn = (channel: ChannelInfo, { boardId, boardName }: BoardInfo) => ({
  boardId,
  boardName,
  channel,
});

function creationFailure(error: unknown, { dist }: { dist?: ChannelInfo }): string {
  const place = dist ? ` in channel '${dist.channelId}'` : '';
  return `Failed to create board${place}: ${error}`;
}

/** Lists the new board where the home shows its place, and opens it. */
function* runNewBoardFlow(
  dist: ChannelInfo | undefined,
  request: SagaGenerator<BoardInfo>,
  onMade: (board: BoardInfo) => void,
): SagaGenerator<typeof noAnswer> {
  const { auth, channel: before } = yield* readState();
  const openBoardId = before.activeBoard.boardId;
  const board = yield* withSlowNotice(request);

  // The user may have opened another board meanwhile, whose canvas is not to be disturbed.
  if (yield* isStillOpen(openBoardId)) yield* put(actions.ui.setCanvasReady(false));
  // The views take the old canvas down first.
  yield* delay(0);

  const { channel } = yield* readState();
  if (isInList(dist, channel.activeChannelId)) {
    yield* put(actions.channel.addBoards([board]));
    yield* put(actions.ui.setSidebarContainerVisible(false));
  }
  const isStarred = isStarredChannel(dist?.channelId);
  if (isStarred) yield* put(actions.channel.sagaToggleStarOfBoard(board));
  onMade(board);
  if (yield* isStillOpen(openBoardId)) {
    yield* put(actions.channel.setActiveBoard(isStarred ? { ...board, isStarred } : board));
  }

  const userType = auth.result?.user.userType;
  if (userType === UserTypes.DEVICE || userType === UserTypes.MOBILE) {
    yield* put(actions.channel.sagaLoadBoards());
  }
  return noAnswer;
}

/** Whether a new board shows up in the list of the active channel. */
function isInList(dist: ChannelInfo | undefined, activeChannelId: string): boolean {
  if (isRecentChannel(activeChannelId) || isAllBoardsChannel(activeChannelId)) return true;
  const isForeign = isSharedChannel(activeChannelId) || isTrashChannel(activeChannelId);
  return dist?.channelId === activeChannelId && !isForeign;
}
