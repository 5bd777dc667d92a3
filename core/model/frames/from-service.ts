/*
 * Turns frames from the REST API or from protocol messages into PageFrame objects. Both routes
 * translate transition and direction names through the same two lookups, so unknown names end
 * alike. An added frame takes the protocol route and then receives its index.
 */
import * as pb from '#protocol';
import {
  EffectNoDirection,
  EffectTypes,
  type FrameDirection,
  type FrameEffect,
  jsonDirectionMap,
  jsonTransitionMap,
} from './effects';
import { PageFrame } from './page-frame';

/** A frame as the REST API writes it. */
export interface FrameData {
  frame_id: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
  skip: boolean;
  transition?: string;
  direction?: string;
}

/**
 * A Map finds only its own keys, so a name such as "constructor" cannot reach an inherited
 * property.
 */
const effects = new Map<string, FrameEffect>(Object.entries(jsonTransitionMap));
const directions = new Map<string, FrameDirection>(Object.entries(jsonDirectionMap));

/** A name that this client does not know shows as no effect. */
const toEffect = (transition = '') => effects.get(transition) ?? EffectTypes.NOEFFECT;
/**
 * The default covers a field absent from the JSON; the empty name is not in the map either, so
 * both give EffectNoDirection.
 */
const toDirection = (direction = '') => directions.get(direction) ?? EffectNoDirection;

export function jsonToFrame(json: FrameData): PageFrame {
  return new PageFrame({
    frameId: json.frame_id,
    left: json.left,
    top: json.top,
    right: json.right,
    bottom: json.bottom,
    skip: json.skip,
    effect: toEffect(json.transition),
    direction: toDirection(json.direction),
  });
}

export function createFrameByProto(frame: pb.Frame): PageFrame {
  return new PageFrame({
    frameId: frame.getFrameId(),
    left: frame.getLeft(),
    top: frame.getTop(),
    right: frame.getRight(),
    bottom: frame.getBottom(),
    skip: frame.getSkip(),
    effect: toEffect(frame.getTransition()),
    direction: toDirection(frame.getDirection()),
  });
}

/**
 * An action without a frame is read as an empty message, not as an error. The index is set
 * afterwards because it belongs to the action, and createFrameByProto leaves it at -1.
 */
export function createFrameByAddFrame(action: pb.AddFrame): PageFrame {
  const frame = createFrameByProto(action.getFrame() ?? new pb.Frame());
  frame.index = action.getIndex();
  return frame;
}
