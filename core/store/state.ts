import type { FeatureFlagState } from './feature-flags/client';
import type { SliceReducer } from './slice';
import { annotationSlice } from './slices/annotation';
import { authSlice } from './slices/auth';
import { channelSlice } from './slices/channel';
import { commentSlice } from './slices/comment';
import { quillSlice } from './slices/quill';
import { sourceSlice } from './slices/source';
import { teamSlice } from './slices/team';
import { uiSlice } from './slices/ui';

/** What both stores are built from, in the order of the state. */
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

type StateOf<Reducer> = Reducer extends SliceReducer<infer State> ? State : never;

export type AppState = {
  [Slice in keyof typeof reducers]: StateOf<(typeof reducers)[Slice]>;
} & {
  /** Kept by the client of the flag service, whose reducer the stores add. */
  featureFlags?: FeatureFlagState;
};
