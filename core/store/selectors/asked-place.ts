import type { AskedPlace } from '../actions/channel/board-work';
import type { AppState } from '../state';
import { getActiveTeam } from './teams';

/** To be noted before something that takes its time, as the user may go elsewhere meanwhile. */
export const getAskedPlace = (state: AppState): AskedPlace => ({
  source: state.source.source,
  teamId: getActiveTeam(state)?.teamId,
  boardId: state.channel.activeBoard.boardId,
});
