import { all, call, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { isRefusal } from '../../base/errors';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import { isPlimSource } from '../../model/boards/sources';
import type { ChannelInfo } from '../../model/channels/channel-info';
import { isFolderChannel } from '../../model/channels/channel-kinds';
import { SmartChannelIds, SmartChannels } from '../../model/channels/smart-channels';
import { isWorkspaceTeam, type TeamInfo, TeamRoles } from '../../model/people/team-info';
import { readState } from '../steps/state';

// A listing that failed gives no list, which is not the same as an empty one.

/** Given where the service has refused a list, so that it is of no use to ask again. */
export const refused = Symbol('refused');

export type Listing = BoardInfo[] | typeof refused | undefined;

export const loadChannelBoards = (channel: ChannelInfo, team?: TeamInfo) =>
  attempt('failed to loadBoards', () =>
    isFolderChannel(channel)
      ? getApi().listFolderBoards({ folderId: channel.channelId, teamId: channel.teamId })
      : getApi().listBoards({ channelId: channel.channelId, teamId: team?.teamId }),
  );

/** Only the service keeps the trash of a workspace, and not for its guests. */
export function* loadTrashBoards(team?: TeamInfo) {
  if (!team || !isWorkspaceTeam(team.teamId)) {
    return yield* loadChannelBoards(SmartChannels.DELETED_BOARDS);
  }
  const { source } = yield* readState();
  if (!isPlimSource(source.source) || team.role === TeamRoles.GUEST) return [];
  const { teamId } = team;
  return yield* attempt('failed to loadDeletdBoards', () =>
    getApi().listBoards({ channelId: SmartChannelIds.DELETED_BOARDS, teamId }),
  );
}

/** The own templates, followed by those for everybody. */
export function* loadTemplates(teamId = '') {
  const { own, open } = yield* all({
    own: call(loadOwnTemplates, teamId),
    open: call(getApi().listPublicTemplates),
  });
  return [...own, ...open.boards];
}

/** Those of the workspace, or the user's own. */
export const listOwnTemplates = (teamId: string) =>
  isWorkspaceTeam(teamId)
    ? getApi().listTeamTemplates({ teamId })
    : getApi().listBoards({ channelId: SmartChannelIds.TEMPLATES });

function* loadOwnTemplates(teamId: string) {
  const list = () => listOwnTemplates(teamId);
  if (isWorkspaceTeam(teamId)) return (yield* call(list)).boards;
  const own = yield* attempt('failed to loadBoards', list);
  return own === refused ? [] : (own ?? []);
}

function* attempt(
  failure: string,
  list: () => Promise<{ boards: BoardInfo[] }>,
): SagaGenerator<Listing> {
  try {
    const { boards } = yield* call(list);
    return boards;
  } catch (error) {
    Log.error(failure, error);
    return isRefusal(error) ? refused : undefined;
  }
}
