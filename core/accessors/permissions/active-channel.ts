import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo } from '../../model/channels/channel-info';
import {
  isPrivateBoardsChannel,
  isSharedChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { type TeamInfo, TeamRoles } from '../../model/people/team-info';
import {
  getActiveChannel,
  getActiveChannelOrMock,
  getActiveTeamOrMock,
  getListedBoards,
} from '../../store/selectors';
import type { AppState } from '../../store/state';
import { makeReader } from '../make-accessor';

type WithTeam = Pick<AppState, 'channel' | 'team'>;

/** Nothing for a channel of no team, or of none that counts. */
function roleAllows(
  { team }: WithTeam,
  channel: ChannelInfo | undefined,
  counts: (team: TeamInfo) => boolean,
): boolean | undefined {
  const owner = team.teams.find(({ teamId }) => teamId === channel?.teamId);
  return owner && counts(owner) ? owner.role !== TeamRoles.GUEST : undefined;
}

const isWorkspace = (team: TeamInfo) => team.isWorkspace;

/** Smart channels that hold what is the user's own, and folders that the user made. */
const isOwn = ({ channelId, isCreator = false }: ChannelInfo) =>
  isCreator ||
  isPrivateBoardsChannel(channelId) ||
  isSharedChannel(channelId) ||
  isTrashChannel(channelId);

export function isActiveChannelWritable(state: WithTeam): boolean {
  const channel = getActiveChannel(state);
  return roleAllows(state, channel, isWorkspace) ?? (!channel || isOwn(channel));
}

function mayMoveFromActiveChannel(state: WithTeam): boolean {
  const channel = getActiveChannel(state);
  if (!channel) return false;
  const { channelId, isCreator = false } = channel;
  return (
    roleAllows(state, channel, isWorkspace) ?? (isCreator || isPrivateBoardsChannel(channelId))
  );
}

export const useIsActiveChannelWritable = makeReader(isActiveChannelWritable);

/** Also counts the role in teams that are no workspaces; without an active channel nothing is writable. */
export const useChannelWritable = makeReader((state) => {
  const channel = getActiveChannelOrMock(state);
  return roleAllows(state, channel, () => true) ?? isOwn(channel);
});

/** Whether the user may do something with all of these boards, by owning them or by the channel. */
const boardsTest =
  (isAllowed: (state: WithTeam) => boolean) =>
  (state: WithTeam, boards: readonly BoardInfo[]): boolean =>
    boards.length > 0 && (boards.every(({ isOwner }) => isOwner) || isAllowed(state));
export const areBoardsMovable = boardsTest(mayMoveFromActiveChannel);

const ofSelection = (test: ReturnType<typeof boardsTest>) => (state: WithTeam) =>
  test(state, getListedBoards(state, state.channel.selectedBoardIds));

export const useIsSelectedBoardsDeletable = makeReader(
  ofSelection(boardsTest(isActiveChannelWritable)),
);
export const useIsSelectedBoardsMovable = makeReader(ofSelection(areBoardsMovable));

export function isActiveWorkspaceWritable(state: Pick<AppState, 'team'>): boolean {
  const team = getActiveTeamOrMock(state);
  return !team.isWorkspace || team.role !== TeamRoles.GUEST;
}
export const useIsActiveWorkspaceWritable = makeReader(isActiveWorkspaceWritable);
