/*
 * Gathers what the rest of the program may import from the annotation model: the annotation
 * classes, filters, kinds, identifier maps and request types by name, and the conversions together
 * in one namespace.
 */
import * as annotationUtils from './conversions';

export type { Annotation } from './annotation';
export { AnnotationBase } from './annotation-base';
export type { AnnotationMoveUpdate } from './conversions/from-messages';
export {
  StickerFilter,
  ThreadFilter,
  type ThreadFilterState,
  threadFilterState,
} from './filters';
export * from './kinds';
export * from './local-ids';
export { type AnnotationPosition, isSamePlace, type PositionData } from './position';
export type {
  AnnotationCreation,
  AnnotationMove,
  AnnotationRequest,
  AnnotationSelect,
} from './requests';
export { StickerAnnotation, type StickerData, type StickersReadRecord } from './sticker-annotation';
export { ThreadAnnotation, type ThreadData, type ThreadReadRecord } from './thread-annotation';
export { type CommentData, ThreadComment } from './thread-comment';

/**
 * Callers write `annotationUtils.createPbConfig`, so the conversions' names stay apart from the
 * model's own.
 */
export { annotationUtils };
