/*
 * Reduces the actions for selection, mode and filter of the board grid, and for tasks queued per
 * board. Arrays and maps of the old state are copied, not changed in place.
 */
import { boardFilters } from '../../../model/boards/board-filters';
import { change, type SliceCases } from '../../slice';
import type { ChannelState } from './state';

/** What the user does with the boards on the screen, and what waits for a board to open. */
export const boardGridCases: SliceCases<ChannelState> = {
  // Clearing a selection that is already empty keeps the state, so a fresh empty array doesn't
  // count as a change.
  SET_SELECTED_BOARDIDS: (state, { boardIds }) =>
    boardIds.length > 0 || state.selectedBoardIds.length > 0
      ? change(state, { selectedBoardIds: boardIds })
      : state,
  // With a, b selected, toggling b, c gives a, c: what stays keeps its order, what is new follows.
  TOGGLE_SELECTED_BOARD_IDS: (state, { boardIds }) => {
    const selected = new Set(state.selectedBoardIds);
    const toggled = new Set(boardIds);
    return change(state, {
      selectedBoardIds: [
        ...state.selectedBoardIds.filter((boardId) => !toggled.has(boardId)),
        ...boardIds.filter((boardId) => !selected.has(boardId)),
      ],
    });
  },
  SET_BOARD_GRID_MODE: (state, { mode }) => change(state, { boardGridMode: mode }),
  // An unknown filterId falls back to the first filter.
  SET_BOARDS_FILTER: (state, { filterId }) =>
    change(state, {
      boardFilter: boardFilters.find(({ id }) => id === filterId) ?? boardFilters[0],
    }),

  ADD_DELAYED_TASK: (state, { boardId, task }) => {
    const tasks = [...(state.delayedTasks.get(boardId) ?? []), task];
    return change(state, { delayedTasks: new Map(state.delayedTasks).set(boardId, tasks) });
  },
  RESOLVE_DELAYED_TASKS: (state, { boardId }) => {
    const delayedTasks = new Map(state.delayedTasks);
    return delayedTasks.delete(boardId) ? change(state, { delayedTasks }) : state;
  },
};
