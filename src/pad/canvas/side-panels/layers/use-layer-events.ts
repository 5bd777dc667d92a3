/*
 * Turns the events of a list of layers into calls of the layer actions. It finds the layer that
 * the event names among the current ones, then acts by the event's key; when the layer is gone, a
 * move is refused and other events do nothing.
 */
import { useLayers } from '#core';
import type { CollectionEvent, WindowFrame } from '#native/views/collection';
import type { CanvasLayer } from '#protocol';
import { useLayerActions } from '../../../boards/pages/layer-actions';
import type { Collection } from '../use-collection';

/** What touching and dragging rows of layers does. */
export function useLayerEvents(
  collection: Collection,
  openMenu?: (layer: CanvasLayer, at: WindowFrame) => void,
): (event: CollectionEvent) => void {
  const layers = useLayers();
  const { onActivate, onMove, onToggleLock, onToggleVisible } = useLayerActions();
  return ({ key, itemId, source, destination, touchFrame }) => {
    // The source goes first where an event has both ids.
    const id = source?.itemId ?? itemId;
    const layer = layers.find((info) => info.getLayer()?.getId() === id)?.getLayer();
    // Somebody else may have deleted it while it was dragged.
    if (!layer) return key === 'moveItem' ? collection.refuseMove() : undefined;
    if (key === 'tapItem') onActivate(layer);
    if (key === 'toggleVisible') onToggleVisible(layer);
    if (key === 'toggleLock') onToggleLock(layer);
    if (key === 'moveItem') onMove(layer.getId(), destination?.itemId ?? '');
    // Without a frame there is no place for the menu, so the tap is dropped.
    if (key === 'tapMenu' && touchFrame) openMenu?.(layer, touchFrame);
  };
}
