/*
 * Moves boards into folders, into the private channel and out of folders, and brings the list on
 * the screen in line. The workflows send their requests through `withNews`, which gathers the
 * changes of place that come in meanwhile; `untold` then strikes the boards these name, so that an
 * answer doesn't undo something newer. Requests are split by team and by whether a workspace is
 * involved. Filing by ids looks the boards up in the current list and hands them to the filing
 * workflow.
 */
import { all, call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo } from '../../model/channels/channel-info';
import {
  isAllBoardsChannel,
  isFolderChannel,
  isPrivateBoardsChannel,
  isRecentChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
} from '../../model/channels/channel-kinds';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { type ActionOf, actions } from '../../store/actions';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { noAnswer, workflow } from '../workflow';
import { groupBoardsByTeam, idsOf } from './group-by-team';

const isOfWorkspace = ({ teamId }: BoardInfo) => isWorkspaceTeam(teamId);
const isPersonal = (board: BoardInfo) => !isOfWorkspace(board);

export const moveOutFromFolder = workflow<'SAGA_MOVE_OUT_FROM_FOLDER'>({
  *steps({ deleteBoards: boards }) {
    // Read before the request, so that the report names the folder the boards were taken from,
    // even if the user goes elsewhere while it runs.
    const { activeChannelId } = (yield* readState()).channel;
    const { news } = yield* withNews(takeOut(boards), placeChanges, () => true);
    const moved = untold(boards, news);
    yield* put(actions.trigger.sagaOnDeleteBoardsFromFolder(activeChannelId, idsOf(moved)));
  },
  errorAs: 'data',
});

function* takeOut(boards: BoardInfo[]) {
  // Each personal board goes in a request of its own, as each names its own folder. If one fails,
  // `all` throws and the workspace request below is not sent.
  yield* all(
    boards
      .filter(isPersonal)
      .map(({ boardId, folderId = '' }) =>
        call(getApi().deleteFolderBoards, { folderId, boardIds: [boardId] }),
      ),
  );
  const ofWorkspace = boards.filter(isOfWorkspace);
  const teamId = ofWorkspace[0]?.teamId;
  if (!teamId) return;
  yield* call(getApi().removeBoardsFromTeamFolder, { boardIds: idsOf(ofWorkspace), teamId });
}

/**
 * `as const` keeps the literal types, from which `untold` derives the kinds of action it has to
 * handle.
 */
const placeChanges = [
  'ADD_BOARDS',
  'DELETE_BOARDS',
  'UPDATE_BOARDS_FOLDER_ID',
  'UPDATE_BOARD_FIELDS',
] as const;

/** Those that nobody has deleted or moved on meanwhile. */
function untold(boards: BoardInfo[], news: ActionOf<(typeof placeChanges)[number]>[]) {
  const told = news.flatMap((change) => {
    if (change.type === 'ADD_BOARDS') return idsOf(change.boards);
    if (change.type !== 'UPDATE_BOARD_FIELDS') return change.boardIds;
    // Other fields leave a board where it is: a change of `boardName` alone gives no id, one with
    // `folderId` gives the board's id, even if the value is undefined.
    return 'folderId' in change.fields ? [change.boardId] : [];
  });
  return boards.filter(({ boardId }) => !told.includes(boardId));
}

/** Files boards in a folder, or takes them out of all folders: that is the private channel. */
export const addBoardsToFolder = workflow<'SAGA_ADD_BOARDS_TO_FOLDER'>({
  *steps({ dist, addBoards: boards }) {
    if (!isFolderChannel(dist) && !isPrivateBoardsChannel(dist.channelId)) return noAnswer;
    const boardIds = idsOf(boards);
    const isLeaving = !(yield* isShownAfterFiling(dist));
    // The list lets the boards go before the service has answered. This comes before `withNews`
    // listens; as news, the removal would make `untold` strike the very boards being filed.
    if (isLeaving) yield* put(actions.channel.deleteBoards(boardIds));

    // Without this, `all` over no groups would give an empty reply, which passes the status check
    // below as a success.
    if (boards.length === 0) throw new Error('There are no boards to file.');
    const requests = all(
      groupBoardsByTeam(boards).map((group) => fileBoards(dist, idsOf(group.boards), group.teamId)),
    );
    const { reply, news, putReply } = yield* withNews(
      isLeaving ? orListAgain(requests) : requests,
      placeChanges,
      () => true,
    );
    // The reply holds one array for each team. A single status other than 200 in any of them ends
    // the workflow without a change of folder ids.
    if (reply.flat().some(({ status }) => status !== 200)) return noAnswer;

    const filed = untold(boards, news);
    yield* putReply(actions.channel.updateBoardsFolderId(idsOf(filed), dist.channelId));
    // The user may have gone to the folder meanwhile, or a newer list knows that a board is gone.
    const { activeChannelId, boards: listed } = (yield* readState()).channel;
    const isMissing = filed.some(({ boardId }) => !idsOf(listed).includes(boardId));
    // Asked anew, since the channel may have changed during the request. Search results count as
    // staying in the list, but a board missing from them is no reason to load again.
    const isExpected = !isSearchChannel(activeChannelId) && (yield* isShownAfterFiling(dist));
    if (isMissing && isExpected) yield* put(actions.channel.sagaLoadBoards(undefined, true));
  },
  log: '_onMoveToFolderClick api error occur:',
});

/** Boards that could not be filed are still where they were, though the list has let them go. */
function* orListAgain<Reply>(request: SagaGenerator<Reply>): SagaGenerator<Reply> {
  try {
    return yield* request;
  } catch (error) {
    // The flag asks for a catch-up, which leaves the list up while it loads. The error goes on to
    // the workflow all the same.
    yield* put(actions.channel.sagaLoadBoards(undefined, true));
    throw error;
  }
}

export function* addBoardsToFolderByIds({
  dist,
  addBoardIds,
  callback,
}: ActionOf<'SAGA_ADD_BOARDS_TO_FOLDER_BY_IDS'>): SagaGenerator<void> {
  const { channel } = yield* readState();
  const listed = new Map(channel.boards.map((board) => [board.boardId, board]));
  // Keeps the order of the ids and drops those not listed: with a and b listed, the ids b, x give
  // just b.
  const boards = addBoardIds.flatMap((boardId) => listed.get(boardId) ?? []);
  yield* put(actions.channel.sagaAddBoardsToFolder(dist, boards, callback));
}

/** Whether boards that are being filed stay in the list on the screen. */
function* isShownAfterFiling(dist: ChannelInfo) {
  const { activeChannelId } = (yield* readState()).channel;
  return (
    activeChannelId === dist.channelId ||
    isPrivateBoardsChannel(activeChannelId) ||
    isAllBoardsChannel(activeChannelId) ||
    isRecentChannel(activeChannelId) ||
    isSearchChannel(activeChannelId) ||
    isSharedChannel(activeChannelId) ||
    isStarredChannel(activeChannelId)
  );
}

/** Boards of one team; what is asked for depends on which borders of workspaces they cross. */
function* fileBoards(dist: ChannelInfo, boardIds: string[], sourceTeamId = '') {
  const api = getApi();
  const { channelId: folderId, teamId = '' } = dist;
  const isFromWorkspace = isWorkspaceTeam(sourceTeamId);
  // Into a workspace, the request depends on where the boards come from; the target team goes
  // along in both cases.
  if (isWorkspaceTeam(teamId)) {
    const move = isFromWorkspace ? api.addBoardsToFolder : api.addBoardsFromPrivateToWorkspace;
    return yield* call(move, { folderId, boardIds, teamId });
  }
  if (!isFromWorkspace) return yield* call(api.addBoardsToFolder, { folderId, boardIds });
  // The private channel is no folder, so its id is not sent as one. Here the team is the one the
  // boards leave, not the one they go to.
  return yield* call(api.addBoardsFromWorkspaceToPrivate, {
    folderId: isFolderChannel(dist) ? folderId : undefined,
    boardIds,
    teamId: sourceTeamId,
  });
}
