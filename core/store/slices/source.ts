import type { BoardSource } from '../../model/boards/sources';
import { change, slice } from '../slice';

export interface SourceState {
  /** Whose folders and boards the home lists. */
  source: BoardSource;
}

export const sourceSlice = slice<SourceState>(
  { source: 'plim' },
  {
    SET_SOURCE: (state, { source }) => change(state, { source }),
  },
);
