/*
 * Combines the slices into one state and one root reducer, and derives the type of the state from
 * the same object. An action passes through the combined slices first; then the open board before
 * and after it is compared.
 */
import { combineReducers, type Reducer } from 'redux';
import type { AppAction } from './actions';
import { featureFlagReducer } from './feature-flags/client';
import { change } from './slice';
import { annotationSlice } from './slices/annotation';
import { authSlice } from './slices/auth';
import { channelSlice } from './slices/channel';
import { commentSlice } from './slices/comment';
import { quillSlice } from './slices/quill';
import { sourceSlice } from './slices/source';
import { teamSlice } from './slices/team';
import { uiSlice } from './slices/ui';

export const reducers = {
  auth: authSlice,
  quill: quillSlice,
  channel: channelSlice,
  team: teamSlice,
  ui: uiSlice,
  comment: commentSlice,
  source: sourceSlice,
  annotation: annotationSlice,
};

const allReducers = { featureFlags: featureFlagReducer, ...reducers };

export type AppState = {
  [Slice in keyof typeof allReducers]: ReturnType<(typeof allReducers)[Slice]>;
};

const reduceSlices = combineReducers(allReducers);

/** Threads and stickers of the former board stay until those of the next one have come. */
export const rootReducer: Reducer<AppState, AppAction> = (before, action) => {
  const state = reduceSlices(before, action);
  // On the very first run `before` is undefined, and so is the left side: an initial board with an
  // identifier counts as a change.
  const isSameBoard = before?.channel.activeBoard.boardId === state.channel.activeBoard.boardId;
  // The same object goes back, so an action that changes nothing keeps its reference.
  return isSameBoard
    ? state
    : change(state, { ui: change(state.ui, { attachmentsLoaded: false }) });
};
