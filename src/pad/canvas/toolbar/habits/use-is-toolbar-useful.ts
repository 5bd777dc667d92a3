import { makeReader } from '#core';
import { isDrawingAllowed } from '../../../accessors';

/** Whether there is a board on which the user could use the toolbar. */
export const useIsToolbarUseful = makeReader(
  (state) => !state.channel.activeBoard.boardId || isDrawingAllowed(state),
);
