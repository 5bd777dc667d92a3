import * as pb from '#protocol';

/** A page's layers, the lowest first. */
export type Layers = readonly pb.CanvasLayer[];

const { Type } = pb.CanvasLayer;

/** These two are always there: no step adds them, and none deletes them. */
export const FIRST_LAYERS: Layers = [
  new pb.CanvasLayer().setId('-1').setOrder(-1).setType(Type.BACKGROUND).setIsVisible(true),
  new pb.CanvasLayer().setId('0').setOrder(0).setType(Type.CONTENT).setIsVisible(true),
];

export const findLayer = (layers: Layers, id: string): pb.CanvasLayer | undefined =>
  layers.find((layer) => layer.getId() === id);

export const withoutLayer = (layers: Layers, id: string): Layers =>
  layers.filter((layer) => layer.getId() !== id);

export const withLayer = (layers: Layers, layer: pb.CanvasLayer): Layers =>
  [...withoutLayer(layers, layer.getId()), layer].sort(
    (a, b) => a.getOrder() - b.getOrder() || (a.getId() < b.getId() ? -1 : 1),
  );
