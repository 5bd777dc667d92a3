/*
 * Reads what a client shows at home and makes one random change there. `homeOf` flattens the state
 * into plain values that can be compared between clients. `changeHome` draws a folder, a board and
 * a place from that state, gathers the changes that fit them and runs one. A change either yields
 * an action for the store or calls the API itself and yields nothing. The choices come from the
 * given random source, so the order of the draws belongs to what a seed stands for.
 */
import { activeTeamFolders } from '../accessors/permissions/team-folders';
import type { BoardInfo } from '../model/boards/board-info';
import type { ChannelInfo, FolderShareTypes } from '../model/channels/channel-info';
import { isTrashChannel } from '../model/channels/channel-kinds';
import { SmartChannels } from '../model/channels/smart-channels';
import { isWorkspaceTeam } from '../model/people/team-info';
import { type AppAction, actions } from '../store/actions';
import type { Client } from './client';
import type { SeededRandom } from './seeded-random';

const { channel } = actions;
const { ALL_BOARDS, PRIVATE_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannels;

export const foldersOf = ({ state }: Client) => activeTeamFolders(state);

/** All that a user sees at home. */
export function homeOf(client: Client) {
  const { state, user } = client;
  // Folders and boards become sorted lines, so their order in the state does not matter, while the
  // teams keep theirs. The boards stand under the identifier of the active channel, so clients
  // that show different channels do not compare as equal. A deleted board reads as unstarred.
  const { boards, activeChannelId } = state.channel;
  return {
    user: user.userId,
    teams: state.team.teams.map(({ teamId }) => teamId),
    folders: foldersOf(client)
      .map(({ channelId, name, shareType, isStarred = false }) =>
        [channelId, name, shareType, isStarred].join(' '),
      )
      .sort(),
    [activeChannelId]: boards
      .map(({ boardId, boardName, shareType, folderId = '', isStarred, isDeleted }) =>
        [boardId, boardName, shareType, folderId, !isDeleted && isStarred].join(' '),
      )
      .sort(),
  };
}

const boardShares = ['private', 'team_view', 'team_edit'] as const;

/** Does one of the things that people do at home, to something that this client shows. */
export function changeHome(client: Client, random: SeededRandom): void {
  const { activeChannelId, boards } = client.state.channel;
  const { activeTeamId } = client.state.team;
  // Outside a workspace the team is '' and there is no share type, which rules out the changes of
  // members and of sharing below.
  const teamId = isWorkspaceTeam(activeTeamId) ? activeTeamId : '';
  const shareType = teamId ? random.pick(boardShares) : undefined;
  const name = `Name ${random.below(1000)}`;
  const folder = random.pick(foldersOf(client));
  const board = random.pick(boards);
  const place = random.pick([
    ALL_BOARDS,
    PRIVATE_BOARDS,
    STARRED_BOARDS,
    DELETED_BOARDS,
    ...foldersOf(client),
  ]);
  // The active channel may be missing from the list; then no change of a board is offered.
  const shown = client.state.channel.channels.find((each) => each.channelId === activeChannelId);
  // These are functions so that only the chosen one runs. Built eagerly, the request for a new
  // board would go out every time.
  const changes: (() => AppAction | undefined)[] = [
    () => channel.setActiveChannelId(place?.channelId ?? ''),
    () => {
      // Nobody waits for it: the answer may get lost.
      const made = { boardName: name, folderId: folder?.channelId, teamId, shareType };
      client.api.createBoard(made).catch(() => {});
      return undefined;
    },
    () => channel.sagaAddFolder(name, teamId, shareType ?? 'private'),
    ...(folder ? folderChanges(folder, name, shareType) : []),
    ...(folder && teamId ? memberChanges(client, random, folder) : []),
    ...(board && shown ? boardChanges(board, shown, folder, name, shareType) : []),
  ];
  const action = random.pick(changes)?.();
  if (action) client.dispatch(action);
}

/**
 * With a share type the first entry yields nothing, without one the last does, so one of the four
 * is idle in either case.
 */
const folderChanges = (folder: ChannelInfo, name: string, shareType?: FolderShareTypes) => [
  // A name that the service refuses goes on showing, and in a workspace the right may have gone.
  () => (shareType ? undefined : channel.sagaRenameFolder(folder, name)),
  () => channel.sagaToggleFolderStar(folder.channelId, !folder.isStarred),
  () => channel.sagaDeleteFolder([folder.channelId], folder.teamId),
  () => shareType && channel.sagaUpdateFolderShareType(folder.channelId, shareType),
];

/** Somebody who is there is invited to a folder of the workspace or shut out, or leaves it. */
function memberChanges({ api, state }: Client, random: SeededRandom, folder: ChannelInfo) {
  const folderId = folder.channelId;
  const userIds = [random.pick(state.team.guests)?.getUserId() ?? ''];
  const permission = random.isLucky(0.5) ? 'read' : 'write';
  // The request starts only when this change is chosen. A refusal is swallowed, as it would
  // otherwise surface as an unhandled rejection.
  const ask = (request: () => Promise<unknown>) => () => {
    request().catch(() => {});
    return undefined;
  };
  return [
    ask(() => api.shareFolderToUsers({ folderId, userIds, permission })),
    ask(() => api.revokeFolderUsers({ folderId, userIds })),
    () => (folder.isCreator ? undefined : channel.sagaLeaveFolder(folderId)),
  ];
}

function boardChanges(
  board: BoardInfo,
  shown: ChannelInfo,
  folder: ChannelInfo | undefined,
  name: string,
  shareType?: FolderShareTypes,
) {
  const remove = () => channel.sagaDeleteBoards(shown, [board]);
  if (isTrashChannel(shown.channelId)) return [remove, () => channel.sagaUndeleteBoards([board])];
  // Toggling the star takes two of the eight places, so a board is more often starred and
  // unstarred again.
  return [
    remove,
    () => channel.sagaRenameBoard(board, name),
    () => shareType && channel.sagaCloneBoards(shown, [board.boardId]),
    () => shareType && channel.sagaUpdateBoard(board.boardId, { shareType }),
    () => channel.sagaToggleStarOfBoard(board),
    () => channel.sagaToggleStarOfBoard(board),
    () => (folder ? channel.sagaAddBoardsToFolder(folder, [board]) : undefined),
    () => (board.folderId ? channel.sagaMoveOutFromFolder([board]) : undefined),
  ];
}
