/*
 * Translates markers between the protocol's messages and the plain objects the canvas works with.
 * Reading ends in markerOf, which fills missing parts with defaults, so callers need not ask
 * whether a position or a state was sent. Writing starts from stateOf: stateText sends that state
 * alone, and configText adds what belongs to the sticker or the thread.
 */
import type { Point } from '#drawing';
import type { MessageText } from '#native/canvas/module';
import * as pb from '#protocol';
import { textOfMessage } from '../message-text';
import type { Footing } from './footing';
import { type Marker, STICKER, THREAD } from './marker';

const { AnnotationConfig, AnnotationState, CommentThreadState, StickerState } =
  pb.AnnotationConfigs;
const { AnnotateOn, Position } = AnnotationState;

export const markersIn = (text: MessageText): Marker[] =>
  pb.AnnotationConfigs.deserializeBinary(text).getConfigsList().map(markerOf);

export const markerIn = (text: MessageText): Marker =>
  markerOf(AnnotationConfig.deserializeBinary(text));

/**
 * The sticker state decides: where there is one, the marker is a sticker, even if a comment state
 * came too. Without both it becomes a thread with the values of an empty CommentThreadState.
 */
function markerOf(config: pb.AnnotationConfigs.AnnotationConfig): Marker {
  const state = config.getAnnotationState() ?? new AnnotationState();
  const sticker = config.getStickerState();
  const thread = config.getCommentState() ?? new CommentThreadState();
  return {
    id: state.getId(),
    footing: footingOf(state),
    subject: sticker
      ? {
          type: STICKER,
          message: sticker.getMessage(),
          creatorName: sticker.getCreatorName(),
          isOwn: sticker.getByCurrentUser(),
        }
      : {
          type: THREAD,
          order: thread.getOrder(),
          isRead: thread.getRead(),
          isResolved: thread.getResolved(),
        },
  };
}

/**
 * Without an anchor the magnet id is '0' and the offset [0, 0]; the world position is read on its
 * own.
 */
function footingOf(state: pb.AnnotationConfigs.AnnotationState): Footing {
  const on = state.getAnnotateOn();
  return {
    at: pointOf(state.getWorldPosition()),
    magnetId: on?.getMagnetId() ?? '0',
    offset: pointOf(on?.getOffset()),
  };
}

/**
 * A missing position and one at the origin both give [0, 0].
 */
const pointOf = (position?: pb.AnnotationConfigs.AnnotationState.Position): Point => [
  position?.getX() ?? 0,
  position?.getY() ?? 0,
];

/** The application relies on every part of the place, also where all is 0. */
const stateOf = ({ id, footing }: Marker) =>
  new AnnotationState()
    .setId(id)
    .setWorldPosition(positionOf(footing.at))
    .setAnnotateOn(
      new AnnotateOn().setMagnetId(footing.magnetId).setOffset(positionOf(footing.offset)),
    );

const positionOf = ([x, y]: Point) => new Position().setX(x).setY(y);

export const stateText = (marker: Marker): MessageText => textOfMessage(stateOf(marker));

/**
 * Sets just one of the two states, since markerOf would take a config with both for a sticker.
 */
export function configText(marker: Marker): MessageText {
  const { subject } = marker;
  const config = new AnnotationConfig().setAnnotationState(stateOf(marker));
  if (subject.type === STICKER) {
    const sticker = new StickerState()
      .setMessage(subject.message)
      .setCreatorName(subject.creatorName)
      .setByCurrentUser(subject.isOwn);
    return textOfMessage(config.setStickerState(sticker));
  }
  const thread = new CommentThreadState()
    .setOrder(subject.order)
    .setRead(subject.isRead)
    .setResolved(subject.isResolved);
  return textOfMessage(config.setCommentState(thread));
}
