/*
 * Decodes the binary messages in which the canvas reports a marker, and reduces them to its id and
 * position, plus its type when it was moved.
 */
import { type AnnotationPosition, type AnnotationType, annotationUtils } from '#core';
import type { MessageText } from '#native/canvas/module';
import { AnnotationConfigs } from '#protocol';

const { AnnotationConfig, AnnotationState } = AnnotationConfigs;

interface MarkerPlace {
  /** Empty for one that is still being placed. */
  id: string;
  position: AnnotationPosition;
}

const placeOf = (state: AnnotationConfigs.AnnotationState): MarkerPlace => ({
  id: state.getId(),
  position: annotationUtils.pbStateToPosition(state),
});

export const readActiveMarker = (config: MessageText): MarkerPlace =>
  placeOf(AnnotationState.deserializeBinary(config));

export function readMovedMarker(config: MessageText): MarkerPlace & { type: AnnotationType } {
  const message = AnnotationConfig.deserializeBinary(config);
  const type = annotationUtils.pbConfigToType(message);
  // A message without a state is read as an empty one, so the id is then the empty text.
  return { type, ...placeOf(message.getAnnotationState() ?? new AnnotationState()) };
}
