/*
 * Tests the layer actions against a page set up in the store and a canvas module that is replaced
 * by watchers. Changes to a layer reach that module as encoded text, which `watchUpdates` decodes
 * and hands out as lock, visibility and name. The tests also read the toasts and press their
 * buttons by calling `positiveCallback`.
 */
import { base64Decode } from '@bufbuild/protobuf/wire';
import { expect, test, vi } from 'vitest';
import { actions, IdleBoard, mockPage } from '#core';
import { CanvasLayer, LayerInfo } from '#protocol';
import { installModules } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { useCheckActiveLayerUnlockAndVisibleThenPerform, useLayerActions } from './layer-actions';

const { BACKGROUND, CONTENT } = CanvasLayer.Type;

/**
 * The default is an unlocked, visible content layer, so a test names just what differs.
 */
const layer = (id: string, { isLocked = false, isVisible = true, type = CONTENT as number } = {}) =>
  new CanvasLayer().setId(id).setType(type).setIsLocked(isLocked).setIsVisible(isVisible);

/** A page with these layers, of which the first is in use. */
const page = (layers: CanvasLayer[], isOwner = true) =>
  atWork(
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner }),
    actions.quill.setPages(
      ['A', 'B'].map((pageId) => ({ ...mockPage, pageId })),
      'A',
    ),
    actions.quill.setLayers(
      layers.map((held, place) => new LayerInfo().setLayer(held).setIsActive(place === 0)),
    ),
  );

/**
 * Each call of the returned function empties the list, so a test sees the updates since it last
 * looked.
 */
function watchUpdates() {
  const updates: CanvasLayer[] = [];
  const onUpdateLayer = (text: string) =>
    void updates.push(CanvasLayer.deserializeBinary(base64Decode(text)));
  installModules({ CanvasModule: { onUpdateLayer } });
  return () =>
    updates.splice(0).map((held) => [held.getIsLocked(), held.getIsVisible(), held.getName()]);
}

test('layers are changed by copies, and the lowest one can’t be locked', async () => {
  const updates = watchUpdates();
  const ground = layer('ground', { type: BACKGROUND });
  const held = layer('a');
  const { use } = await page([held, ground]);
  const { onToggleLock, onToggleVisible, onMove } = use(useLayerActions);
  onToggleLock(held);
  // Locking the background is passed over, so the list below has two entries from three calls: the
  // locked layer and the hidden background.
  onToggleLock(ground);
  onToggleVisible(ground);
  expect(updates()).toEqual([
    [true, true, ''],
    [false, false, ''],
  ]);
  // The layer that was passed in stays as it was; the lock was set on a clone.
  expect(held.getIsLocked()).toBe(false);
  const move = vi.fn();
  installModules({ CanvasModule: { onMoveLayer: move } });
  // `gone` is not among the page's layers, so this move must not reach the canvas.
  onMove('gone', 'a');
  onMove('a', 'ground');
  expect(move).toHaveBeenCalledExactlyOnceWith('a', 'ground');
});

// The limit of 7 counts content layers alone. With 7 of them and a background the list has 8
// entries and no room; with 6 and a background it has 7 entries, and one more fits.
test.each([6, 7])('with %i layers there may be room for another', async (count) => {
  const layers = Array.from({ length: count }, (_, place) => layer(`${place}`));
  // The board isn't the user's own: `canAdd` is still worked out from the layers, while the action
  // itself does nothing.
  const { use } = await page([...layers, layer('ground', { type: BACKGROUND })], false);
  const { canAdd, onToggleLock } = use(useLayerActions);
  expect(canAdd).toBe(count < 7);
  const updates = watchUpdates();
  onToggleLock(layer('0'));
  expect(updates()).toEqual([]);
});

// The locked layer is hidden as well. The lock is dealt with first, and unlocking leaves it
// hidden, hence `[false, false]`.
test.each([
  ['locked', { isLocked: true, isVisible: false }, 'Unlock', [false, false]],
  ['hidden', { isVisible: false }, 'Show', [false, true]],
])(
  'nothing is put on a layer that is %s, until the user helps it',
  async (state, fields, help, then) => {
    const updates = watchUpdates();
    const { store, use, toasts } = await page([layer('a', fields)]);
    const work = vi.fn();
    use(useCheckActiveLayerUnlockAndVisibleThenPerform)(work);
    expect(work).not.toHaveBeenCalled();
    expect(toasts).toMatchObject([{ key: `layer-${state}`, positiveText: help }]);
    // Somebody else gives it a name before the user has read that.
    const named = layer('a', fields).setName('Pier');
    // The toast must act on the layer as it is now. A clone of the one it was shown for would send
    // an empty name and undo “Pier”.
    store.dispatch(actions.quill.setLayers([new LayerInfo().setLayer(named).setIsActive(true)]));
    const turnTo = (pageId: string) => store.dispatch(actions.quill.setActivePageId(pageId));
    // The store still holds the layer with that identifier, but the toast belongs to page A, so
    // its button has to do nothing on B.
    turnTo('B');
    toasts[0]?.positiveCallback?.();
    expect(updates()).toEqual([]);
    turnTo('A');
    toasts[0]?.positiveCallback?.();
    expect(updates()).toEqual([[...then, 'Pier']]);

    const open = await page([layer('a')]);
    open.use(useCheckActiveLayerUnlockAndVisibleThenPerform)(work);
    // One call in all: neither the refused attempt nor the help in the toast ran the work, just
    // the attempt on an open layer.
    expect(work).toHaveBeenCalledOnce();
  },
);

// The layer itself is visible and unlocked, so the missing right to edit is the one reason for
// refusing.
test('whoever may only look by now hears why nothing is put on the page', async () => {
  const { use, toasts } = await page([layer('a')], false);
  const work = vi.fn();
  use(useCheckActiveLayerUnlockAndVisibleThenPerform)(work);
  expect(work).not.toHaveBeenCalled();
  expect(toasts).toMatchObject([{ text: 'You can look, but not draw' }]);
});
