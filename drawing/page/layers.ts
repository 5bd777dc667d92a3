import * as pb from '#protocol';
import { MOST_LAYERS } from '../limits';

/** A page's layers, the lowest first. */
export type Layers = readonly pb.CanvasLayer[];

const { Type } = pb.CanvasLayer;

const BACKGROUND = new pb.CanvasLayer()
  .setId('-1')
  .setOrder(-1)
  .setType(Type.BACKGROUND)
  .setIsVisible(true);
const FIRST = new pb.CanvasLayer().setId('0').setOrder(0).setType(Type.CONTENT).setIsVisible(true);

/** With these each page begins: no step adds them. */
export const FIRST_LAYERS: Layers = [BACKGROUND, FIRST];

export const findLayer = (layers: Layers, id: string): pb.CanvasLayer | undefined =>
  layers.find((layer) => layer.getId() === id);

export const withoutLayer = (layers: Layers, id: string): Layers =>
  layers.filter((layer) => layer.getId() !== id);

/** The first ones may be deleted and come back: they need no room. */
export const hasRoomFor = (layers: Layers, layer: pb.CanvasLayer): boolean =>
  [...FIRST_LAYERS, ...layers].some((each) => each.getId() === layer.getId()) ||
  layers.filter((each) => !findLayer(FIRST_LAYERS, each.getId())).length < MOST_LAYERS;

export const withLayer = (layers: Layers, layer: pb.CanvasLayer): Layers =>
  [...withoutLayer(layers, layer.getId()), layer].sort(
    (a, b) => a.getOrder() - b.getOrder() || (a.getId() < b.getId() ? -1 : 1),
  );

/**
 * What is left when a layer is deleted. The background stays, and so does something to draw on: when
 * several people have deleted all of it at once, the first layer is back.
 */
export function withLayerDeleted(layers: Layers, id: string): Layers {
  if (id === BACKGROUND.getId()) return layers;
  const left = withoutLayer(layers, id);
  const hasContent = left.some((layer) => layer.getType() === Type.CONTENT);
  return hasContent ? left : withLayer(left, findLayer(layers, FIRST.getId()) ?? FIRST);
}
