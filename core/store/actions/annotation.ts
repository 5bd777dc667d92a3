/*
 * Makes the actions for annotations; a creator only builds a plain object, and nothing happens
 * until that is dispatched. Types that begin with ANNOTATION_ carry new values for the state,
 * while those with SAGA_ start a workflow that can report its end through a callback. Most take an
 * `annoType`, because one set of actions serves every kind.
 */
import type { Annotation } from '../../model/annotations/annotation';
import type { AnnotationMoveUpdate } from '../../model/annotations/conversions/from-messages';
import type { AnnotationType } from '../../model/annotations/kinds';
import type { AnnotationPosition } from '../../model/annotations/position';
import type {
  AnnotationCreation,
  AnnotationMove,
  AnnotationSelect,
} from '../../model/annotations/requests';
import type { Avatar } from '../../model/guests/avatar';
import { action } from './action';
import type { ActionCallback } from './callback';

/** What concerns comment threads and stickers alike. */
export const annotation = {
  // The type parameter ties the list to its kind, so a list of another kind does not compile. The
  // kind is passed as well because an empty list could not tell it.
  setAnnotations: <Type extends AnnotationType>(
    annoType: Type,
    annotations: Extract<Annotation, { type: Type }>[],
  ) => action('ANNOTATION_SET_ANNOTATIONS', { annoType, annotations }),
  // Null stands for no active annotation of this kind.
  setActiveId: (annoType: AnnotationType, activeId: string | null) =>
    action('ANNOTATION_SET_ACTIVE_ID', { annoType, activeId }),
  setActivePosition: (annoType: AnnotationType, activePosition: AnnotationPosition | null) =>
    action('ANNOTATION_SET_ACTIVE_POSITION', { annoType, activePosition }),
  clearActive: (annoType: AnnotationType) => action('ANNOTATION_CLEAR_ACTIVE', { annoType }),
  /** With `localIdToLink` the annotation is the service's copy of the one shown under that name. */
  add: (annotation: Annotation, activeOnAdded?: boolean, localIdToLink?: string) =>
    action('ANNOTATION_ADD', { annotation, activeOnAdded, localIdToLink }),
  // Carries no board and no callback, unlike `sagaDeleteAnnotation`, which starts the workflow.
  delete: (annoType: AnnotationType, id: string) => action('ANNOTATION_DELETE', { annoType, id }),
  // The type text leaves out the "and" of the name; handlers must match the text, not the name.
  updatePositionAndMagnet: (updated: AnnotationMoveUpdate) =>
    action('ANNOTATION_UPDATE_POSITION_MAGNET', { updated }),
  setFilterIndex: (annoType: AnnotationType, index: number) =>
    action('ANNOTATION_SET_FILTER_INDEX', { annoType, index }),
  setAlwaysShow: (annoType: AnnotationType, alwaysShow: boolean) =>
    action('ANNOTATION_SET_ALWAYS_SHOW', { annoType, alwaysShow }),

  /** `local` is the annotation that is already shown under a local identifier. */
  sagaAddAnnotation: (
    creation: AnnotationCreation,
    user: Avatar,
    local?: Annotation | null,
    callback?: ActionCallback<Annotation>,
  ) => action('SAGA_ADD_ANNOTATION', { creation, user, local, callback }),
  // On success the callback gets no data, only the message; a failure may bring the error or a
  // reason.
  sagaDeleteAnnotation: (select: AnnotationSelect, callback?: ActionCallback) =>
    action('SAGA_DELETE_ANNOTATION', { select, callback }),
  /** Hands back the annotation as the service sends it. */
  sagaMoveAnnotation: (move: AnnotationMove, callback?: ActionCallback<unknown>) =>
    action('SAGA_MOVE_ANNOTATION', { move, callback }),
  // Names the board, which `setAlwaysShow` does not. Its type has none of the beginnings that
  // `changes.ts` exempts, so it counts there as a user's change, whose failure must be told; the
  // same holds for adding, deleting and moving.
  sagaAnnotationAlwaysShow: (
    boardId: string,
    annoType: AnnotationType,
    alwaysShow: boolean,
    callback?: ActionCallback,
  ) => action('SAGA_ANNOTATION_ALWAYS_SHOW', { boardId, annoType, alwaysShow, callback }),
};
