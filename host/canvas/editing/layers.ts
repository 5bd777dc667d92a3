import { type Layers, stepsFor } from '#drawing';
import * as pb from '#protocol';
import { newNumber } from '../pages';
import { copiesOf } from './copies';
import type { EditedPage } from './edited-page';

const { BACKGROUND, CONTENT } = pb.CanvasLayer.Type;

/** Puts a new layer directly above another one, and lets it take what comes next. */
export function addLayer(page: EditedPage, belowId: string): void {
  const { layers } = page.content;
  const layer = new pb.CanvasLayer().setId(String(newNumber())).setType(CONTENT).setIsVisible(true);
  page.history.do(restacking(layers, layers.toSpliced(placeOf(layers, belowId) + 1, 0, layer)));
  page.activate(layer.getId());
}

export function duplicateLayer(page: EditedPage, layerId: string): void {
  const { content } = page;
  const { layers } = content;
  const at = placeOf(layers, layerId);
  const copy = layers[at]?.clone().setId(String(newNumber())).setType(CONTENT);
  if (!copy) return;
  const originals = content.onLayer(layerId).map((item) => item.content);
  const items = copiesOf(originals).map((item) => ({ to: item.setLayerId(copy.getId()) }));
  page.history.do([...restacking(layers, layers.toSpliced(at + 1, 0, copy)), ...stepsFor(items)]);
  page.activate(copy.getId());
}

export function deleteLayer(page: EditedPage, layerId: string): void {
  const contents = page.content.layers.filter((layer) => layer.getType() === CONTENT);
  // There is always one to draw on.
  if (contents.length < 2 || !contents.some((layer) => layer.getId() === layerId)) return;
  const step = new pb.PageEventDeleteLayer().setLayerId(layerId);
  page.history.do([new pb.PageEvent().setDeleteLayer(step)]);
}

/** Moves a layer to the place of another one; the background stays below them all. */
export function moveLayer(page: EditedPage, layerId: string, placeId: string): void {
  const { layers } = page.content;
  const [from, to] = [placeOf(layers, layerId), placeOf(layers, placeId)];
  const layer = layers[from];
  if (!layer || to < 0 || layer.getType() === BACKGROUND) return;
  page.history.do(
    restacking(layers, layers.toSpliced(from, 1).toSpliced(Math.max(to, 1), 0, layer)),
  );
}

/** Takes name, lock and visibility: others may have moved the layer since it was told. */
export function updateLayer(page: EditedPage, given: pb.CanvasLayer): void {
  const layer = page.content.layers.find((each) => each.getId() === given.getId());
  if (!layer) return;
  const changed = layer
    .clone()
    .setName(given.getName())
    .setIsLocked(given.getIsLocked())
    .setIsVisible(given.getIsVisible());
  page.history.do([updating(changed)]);
}

function placeOf(layers: Layers, id: string): number {
  const place = layers.findIndex((layer) => layer.getId() === id);
  return place < 0 ? layers.length - 1 : place;
}

const updating = (layer: pb.CanvasLayer) =>
  new pb.PageEvent().setUpdateLayer(new pb.PageEventUpdateLayer().setLayer(layer));

/** The steps that bring the layers into this order, and add those that are new. */
function restacking(before: Layers, after: Layers): pb.PageEvent[] {
  let below = Number.NEGATIVE_INFINITY;
  return after.flatMap((layer) => {
    const isNew = !before.includes(layer);
    const order = isNew ? below + 1 : Math.max(layer.getOrder(), below + 1);
    below = order;
    if (!isNew && order === layer.getOrder()) return [];
    const placed = layer.clone().setOrder(order);
    const added = new pb.PageEventAddLayer().setLayer(placed);
    return [isNew ? new pb.PageEvent().setAddLayer(added) : updating(placed)];
  });
}
