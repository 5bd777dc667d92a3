import { channel } from '../../store/actions/channel';
import { unsentFields } from '../../store/contested-fields';
import { makePerformer, type Performing } from '../make-accessor';

/** Sends what the user has set for the open board while nobody answered. */
export function sendUnsentLook({ dispatch, getState }: Performing): void {
  const { boardId, boardType, backgroundColor, backgroundGrid } = getState().channel.activeBoard;
  const look = unsentFields(boardId, { backgroundColor, backgroundGrid });
  if (Object.keys(look).length === 0) return;
  dispatch(channel.sagaUpdateBoard(boardId, { boardType, ...look }));
}

export const useSendUnsentLook = makePerformer((store) => sendUnsentLook(store));
