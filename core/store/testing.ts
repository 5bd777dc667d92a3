/*
 * Makes states and boards for tests. Actions are folded through the root reducer alone, so no
 * middleware or saga sees them.
 */
import { type BoardInfo, IdleBoard } from '../model/boards/board-info';
import type { AppAction } from './actions';
import { createAppStore } from './create-app-store';
import { type AppState, rootReducer } from './state';

/** The state of a fresh store after these actions. */
export const stateAfter = (...made: AppAction[]): AppState =>
  afterwards(createAppStore().getState(), ...made);

/**
 * Without actions the given state itself comes back.
 */
export const afterwards = (state: AppState, ...made: AppAction[]): AppState =>
  made.reduce<AppState>(rootReducer, state);

/**
 * `fields` comes last and can override even the name.
 */
export const makeBoard = (boardId: string, fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId,
  boardName: boardId,
  ...fields,
});
