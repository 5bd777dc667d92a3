/*
 * Translates between annotations and the protocol messages that the canvas exchanges. On the way
 * out, `createPbConfig` writes the place that both kinds share and then exactly one state, for a
 * thread or for a sticker; `createPbConfigs` does this for a list and keeps its order. On the way
 * back, `pbConfigToType` tells the kind by which state is present, and `pbStateToPosition`
 * rebuilds the place.
 */
import * as pb from '#protocol';
import type { Annotation } from '../annotation';
import { type AnnotationType, annotationType } from '../kinds';
import { type AnnotationPosition, magnetIdOf } from '../position';

const { AnnotationConfig, AnnotationState, CommentThreadState, StickerState } =
  pb.AnnotationConfigs;
const { AnnotateOn, Position } = AnnotationState;

/** The marker that the canvas draws for an annotation. */
export function createPbConfig(
  annotation: Annotation,
  currentUserId: string,
): pb.AnnotationConfigs.AnnotationConfig {
  const { id, position } = annotation;
  // The place goes out twice: as a point in the world, and as an offset from the magnet that holds
  // the annotation.
  const state = new AnnotationState()
    .setId(id)
    .setWorldPosition(new Position().setX(position.worldX).setY(position.worldY))
    .setAnnotateOn(
      new AnnotateOn()
        .setMagnetId(magnetIdOf(position))
        .setOffset(new Position().setX(position.offsetX).setY(position.offsetY)),
    );
  const config = new AnnotationConfig().setAnnotationState(state);
  // The current user matters only for stickers: the marker says whether the sticker is the
  // viewer's own. A thread's read state comes from the annotation itself.
  return annotation.type === annotationType.CommentThread
    ? config.setCommentState(
        new CommentThreadState()
          .setOrder(annotation.order)
          .setRead(annotation.isRead)
          .setResolved(annotation.resolved),
      )
    : config.setStickerState(
        new StickerState()
          .setMessage(annotation.message)
          .setCreatorName(annotation.creator.displayName)
          .setByCurrentUser(annotation.creator.userId === currentUserId),
      );
}

export const createPbConfigs = (
  annotations: readonly Annotation[],
  currentUserId: string,
): pb.AnnotationConfigs =>
  new pb.AnnotationConfigs().setConfigsList(
    annotations.map((annotation) => createPbConfig(annotation, currentUserId)),
  );

/**
 * A config with neither state counts as a comment thread.
 */
export const pbConfigToType = (config: pb.AnnotationConfigs.AnnotationConfig): AnnotationType =>
  config.hasStickerState() ? annotationType.Sticker : annotationType.CommentThread;

/** Where the canvas has a marker; what it leaves out is 0, and attached to nothing. */
export function pbStateToPosition(state: pb.AnnotationConfigs.AnnotationState): AnnotationPosition {
  // The getter of a part that isn't set gives undefined, so an empty message stands in, whose
  // fields read as 0 and whose magnet id reads as '0'.
  const world = state.getWorldPosition() ?? new Position();
  const holder = state.getAnnotateOn() ?? new AnnotateOn();
  const offset = holder.getOffset() ?? new Position();
  return {
    worldX: world.getX(),
    worldY: world.getY(),
    magnetId: holder.getMagnetId(),
    offsetX: offset.getX(),
    offsetY: offset.getY(),
  };
}
