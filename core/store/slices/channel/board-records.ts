/*
 * Keeps the records of when boards were opened and, while the active channel sorts by LASTVIEW,
 * reorders the shown list as records change.
 */
import type { BoardRecord } from '../../../model/boards/board-info';
import { getActiveChannel } from '../../selectors/channels';
import { change, type SliceCases } from '../../slice';
import { type ChannelState, inActiveOrder } from './state';

function setRecords(
  state: ChannelState,
  held: Iterable<[string, BoardRecord]>,
  records: BoardRecord[],
): ChannelState {
  // A later entry wins, so a new record replaces the held one for its board.
  const boardRecords = new Map([
    ...held,
    ...records.map((record) => [record.boardId, record] as const),
  ]);
  const next = change(state, { boardRecords });
  // The order must be worked out from next, which has the new records.
  return getActiveChannel({ channel: next })?.sort === 'LASTVIEW'
    ? change(next, { boards: inActiveOrder(next, next.boards) })
    : next;
}

/** When the user last opened each board. */
export const boardRecordCases: SliceCases<ChannelState> = {
  SET_BOARD_RECORDS: (state, { records }) =>
    change(setRecords(state, [], records), { areRecordsListed: records.length > 0 }),
  ADD_OR_UPDATE_BOARD_RECORDS: (state, { records }) =>
    setRecords(state, state.boardRecords, records),
};
