export * from './actions';
export { unansweredFields, unsentFields, untouchedFields } from './contested-fields';
export * from './create-app-store';
export * from './feature-flags';
export * from './map-state';
export * from './optimistic-updates';
export * from './permissions';
export * from './selectors';
export type {
  AnnotationListState,
  AnnotationState,
  StickerListState,
  ThreadListState,
} from './slices/annotation';
export type { AuthState } from './slices/auth';
export type { ChannelState, ListedChannel } from './slices/channel';
export type { CommentState } from './slices/comment';
export { normalizeCanvasMode, type QuillState } from './slices/quill';
export type { SourceState } from './slices/source';
export type { Audience, TeamState } from './slices/team';
export type { UiState } from './slices/ui';
export * from './slow-request';
export * from './state';
export * from './vocabulary';
export { wayToService } from './way-to-service';
