import { base64Encode } from '@bufbuild/protobuf/wire';
import { useCallback, useMemo } from 'react';
import { makePerformer, useLayers, usePauseFollow } from '#core';
import { canvasModule } from '#native/canvas/module';
import { CanvasLayer, type LayerInfo } from '#protocol';
import { isActiveBoardEditable, useIsActiveBoardEditable } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

const { BACKGROUND, CONTENT } = CanvasLayer.Type;

const MOST_LAYERS = 7;

/** The canvas shows the change, and tells how the layers are then. */
function change(layer: CanvasLayer, edit: (copy: CanvasLayer) => void): void {
  const copy = layer.clone();
  edit(copy);
  canvasModule.onUpdateLayer(base64Encode(copy.serializeBinary()));
}

function toggleLock(layer: CanvasLayer): void {
  // What lies at the bottom can't be moved anyway.
  if (layer.getType() === BACKGROUND) return;
  change(layer, (copy) => copy.setIsLocked(!layer.getIsLocked()));
}

const toggleVisible = (layer: CanvasLayer) =>
  change(layer, (copy) => copy.setIsVisible(!layer.getIsVisible()));

const isContent = (info: LayerInfo) => info.getLayer()?.getType() === CONTENT;

/** What can be done with the layers of the open page. Whoever does so looks at it, and follows nobody. */
export function useLayerActions() {
  const layers = useLayers();
  const isEditable = useIsActiveBoardEditable();
  const pauseFollow = usePauseFollow();
  return useMemo(() => {
    const ifEditable =
      <Given extends unknown[]>(work: (...given: Given) => void) =>
      (...given: Given) => {
        if (!isEditable) return;
        pauseFollow(true);
        work(...given);
      };
    return {
      canAdd: layers.filter(isContent).length < MOST_LAYERS,
      onActivate: ifEditable((layer: CanvasLayer) => canvasModule.onActivateLayer(layer.getId())),
      /** Above the layer. */
      onAdd: ifEditable((layer: CanvasLayer) => canvasModule.onAddLayer(layer.getId(), CONTENT)),
      onClear: ifEditable(() => canvasModule.eraseCanvas()),
      onDelete: ifEditable((layer: CanvasLayer) => canvasModule.onDeleteLayer(layer.getId())),
      onDuplicate: ifEditable((layer: CanvasLayer) => canvasModule.onDuplicateLayer(layer.getId())),
      onMove: ifEditable((id: string, placeId: string) => {
        const isThere = layers.some((info) => info.getLayer()?.getId() === id);
        if (isThere) canvasModule.onMoveLayer(id, placeId);
      }),
      onRename: ifEditable((layer: CanvasLayer, name: string) =>
        change(layer, (copy) => copy.setName(name)),
      ),
      onToggleLock: ifEditable(toggleLock),
      onToggleVisible: ifEditable(toggleVisible),
    };
  }, [layers, isEditable, pauseFollow]);
}

/** Finds the layer as it is by then. Other pages have layers of the same identifier. */
const useLayerFinder = makePerformer(({ getState }, id: string) => {
  const { activePageId: pageId } = getState().quill;
  return () => {
    const { activePageId, layers } = getState().quill;
    const held = layers.find((info) => info.getLayer()?.getId() === id)?.getLayer();
    return activePageId === pageId ? held : undefined;
  };
});

const isOpen = (layer: CanvasLayer) => !layer.getIsLocked() && layer.getIsVisible();

/** The callback tells why nothing happens on a layer, and offers what helps. */
export function useOnEditLayerFailure(): (layer: CanvasLayer) => void {
  const { onToggleLock, onToggleVisible } = useLayerActions();
  const findLayer = useLayerFinder();
  return useCallback(
    (layer) => {
      if (isOpen(layer)) return;
      const toast = layer.getIsLocked()
        ? ({ key: 'layer-locked', text: 'toast-layer-locked', id: 'unlock' } as const)
        : ({ key: 'layer-hidden', text: 'toast-layer-hidden', id: 'show' } as const);
      const findIt = findLayer(layer.getId());
      const help = () => {
        // Others may have changed it since.
        const now = findIt();
        if (toast.id === 'unlock' && now?.getIsLocked()) onToggleLock(now);
        if (toast.id === 'show' && now?.getIsVisible() === false) onToggleVisible(now);
      };
      showToast({
        key: toast.key,
        text: T(toast.text),
        positiveText: T('layer-action', { id: toast.id }),
        positiveCallback: help,
        negativeText: T('default-cancel'),
      });
    },
    [onToggleLock, onToggleVisible, findLayer],
  );
}

const useActiveLayerGetter = makePerformer(({ getState }) =>
  getState()
    .quill.layers.find((info) => info.getIsActive())
    ?.getLayer(),
);

const useIsEditableNow = makePerformer(({ getState }) => isActiveBoardEditable(getState()));

/**
 * The callback does something that the layer in use must take, or tells why it can't. What the user chooses it
 * with may have been open since before they lost the right to edit.
 */
export function useCheckActiveLayerUnlockAndVisibleThenPerform(): (work: () => void) => void {
  const getActiveLayer = useActiveLayerGetter();
  const isEditableNow = useIsEditableNow();
  const explain = useOnEditLayerFailure();
  return useCallback(
    (work) => {
      if (!isEditableNow()) return showToast(T('view-only-info-1'));
      const layer = getActiveLayer();
      if (!layer) return;
      if (isOpen(layer)) work();
      else explain(layer);
    },
    [getActiveLayer, isEditableNow, explain],
  );
}
