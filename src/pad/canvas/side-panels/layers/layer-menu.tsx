/*
 * Offers the actions for one layer in a dropdown, and a dialog for its new name. The layer is
 * looked up by its identifier on each render, and the entries hand it to useLayerActions. Choosing
 * to rename only opens the dialog; the change is made when that is submitted.
 */
import { useState } from 'react';
import { useLayers } from '#core';
import type { WindowFrame } from '#native/views/collection';
import { useEffectFlag, useIsActiveBoardEditable } from '../../../accessors';
import { useLayerActions } from '../../../boards/pages/layer-actions';
import { T } from '../../../i18n';
import { Dropdown, DropdownItem, DropdownLine } from '../../../kit';
import { NameInputModal } from '../dialogs/name-input-modal';
import { kindOf } from './layer-rows';

interface LayerMenuProps {
  layerId: string;
  /** Closed without it. */
  at: WindowFrame | null;
  onClose(): void;
}

const below = { x: 0, y: 8 };

/** What can be done with one layer. */
export function LayerMenu({ layerId, at, onClose }: LayerMenuProps) {
  const layers = useLayers();
  const isEditable = useIsActiveBoardEditable();
  const effectFlag = useEffectFlag();
  // Must outlast the dropdown: closing that only sets `at` to null in LayerPanel, so this
  // component and its dialog stay mounted.
  const [isNaming, setIsNaming] = useState(false);
  const onLayers = useLayerActions();

  // Changes are made to a layer as a whole: it must be as others have left it.
  const place = layers.findIndex((info) => info.getLayer()?.getId() === layerId);
  const layer = layers[place]?.getLayer();
  // Adding below a layer is adding above the one that follows it: with a before b, 'add-below' on
  // a calls onAdd(b). After the last layer there is none, and the entry does nothing.
  const next = layers[place + 1]?.getLayer();
  // If the layer is removed while the menu or the dialog is open, both vanish. The hooks have to
  // stay above this return.
  if (!layer) return null;
  // Annotation and background layers don't count here.
  const isOnly = layers.filter((info) => kindOf(info) === 'content').length <= 1;

  // The wrapper around work drops whatever onChoose passes, so onClear can be given as it is.
  const entry = (
    id: Parameters<typeof T<'layer-action'>>[1]['id'],
    work: () => void,
    isDestructive = false,
  ) => (
    <DropdownItem
      id={id}
      textLabel={T('layer-action', { id })}
      isDestructive={isDestructive}
      onChoose={() => work()}
    />
  );
  return (
    <>
      <Dropdown
        position="bottom-left"
        offset={below}
        triggerLayout={isEditable ? at : null}
        cleanTriggerLayout={onClose}
        effectFlag={effectFlag}
      >
        {onLayers.canAdd && entry('add-above', () => onLayers.onAdd(layer))}
        {onLayers.canAdd && entry('add-below', () => next && onLayers.onAdd(next))}
        {onLayers.canAdd && <DropdownLine />}
        {entry(layer.getIsVisible() ? 'hide' : 'show', () => onLayers.onToggleVisible(layer))}
        {entry('duplicate', () => onLayers.onDuplicate(layer))}
        {entry(layer.getIsLocked() ? 'unlock' : 'lock', () => onLayers.onToggleLock(layer))}
        <DropdownLine />
        {entry('rename', () => setIsNaming(true))}
        <DropdownLine />
        {isOnly
          ? entry('clear', onLayers.onClear, true)
          : entry('delete', () => onLayers.onDelete(layer), true)}
      </Dropdown>
      <NameInputModal
        visible={isNaming}
        title={T('dropdown-page', { id: 'rename-layer' })}
        name={layer.getName()}
        onSubmit={(name) => onLayers.onRename(layer, name.trim())}
        onRequestClose={() => setIsNaming(false)}
      />
    </>
  );
}
