/*
 * Fetches lists of boards through the API and hands them to the caller as promises. listBoardsOf
 * makes one hook for each smart channel, and listTemplates joins two requests for the two template
 * hooks. These differ only in what a failure means: an empty list at once, or another attempt
 * while the list is still wanted.
 */
import { getApi } from '../../api/current-api';
import { untilAnswered } from '../../base/async';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import { type SmartChannelId, SmartChannelIds } from '../../model/channels/smart-channels';
import { getActiveTeamOrMock } from '../../store/selectors';
import { listOwnTemplates } from '../../workflows/boards/channel-boards';
import { makePerformer, type Performing } from '../make-accessor';

const { ALL_BOARDS, PRIVATE_BOARDS } = SmartChannelIds;

/** Boards that views fetch for themselves; the list on the screen stays as it is. */
const listBoardsOf = (channelId: SmartChannelId) =>
  makePerformer(async ({ getState }): Promise<BoardInfo[]> => {
    // The team is read when the callback is called, so a view that has kept the callback still
    // asks for the team active by then.
    const { teamId } = getActiveTeamOrMock(getState());
    const { boards } = await getApi().listBoards({ channelId, teamId });
    return boards;
  });

export const useListAllBoards = listBoardsOf(ALL_BOARDS);
export const useListPrivateBoards = listBoardsOf(PRIVATE_BOARDS);

/** The team's templates, then the public ones. */
async function listTemplates({ getState }: Performing): Promise<BoardInfo[]> {
  try {
    // Both requests run at once, and if either fails the whole call fails, so half a list is never
    // returned.
    const [own, common] = await Promise.all([
      listOwnTemplates(getState().team.activeTeamId),
      getApi().listPublicTemplates(),
    ]);
    return [...own.boards, ...common.boards];
  } catch (error) {
    Log.error('Failed to listTemplates: ', error);
    // Thrown again after logging, so that each hook can settle for itself what follows a failure.
    throw error;
  }
}

export const useListAllTemplates = makePerformer(
  (store): Promise<BoardInfo[]> => listTemplates(store).catch(() => []),
);

/** The same for who looks at them: asks until they come. */
export const useAwaitAllTemplates = makePerformer(
  async (store, isWanted: () => boolean): Promise<BoardInfo[]> =>
    (await untilAnswered(() => listTemplates(store), isWanted)) ?? [],
);
