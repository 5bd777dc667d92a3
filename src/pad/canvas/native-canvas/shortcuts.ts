import { CanvasModes, EventBus, makePerformer } from '#core';
import { shortcutEvents } from '#native/events/shortcut';
import { PadEventNames } from '../../accessors';
import { isModalOpen, useNativeEvent } from '../../kit';
import { type CanvasAction, toolActions } from '../actions';

const actionsByKey = new Map(
  Object.values<CanvasAction>(toolActions).map((action) => [action.shortcut, action]),
);
const SHAPES = 's';

const useOnKey = makePerformer((store, key: string) => {
  const { quill, ui } = store.getState();
  // Letters are for what lies over the canvas, and in the hand of who places comments for their words.
  if (isModalOpen() || ui.homeVisible || quill.canvasMode === CanvasModes.COMMENT) return;
  if (key === SHAPES) EventBus.default.emit(PadEventNames.SHORTCUT_SHAPE_EVENT);
  actionsByKey.get(key)?.run(store);
});

/** Does what the keys of a hardware keyboard stand for. */
export function useShortcuts(): void {
  const onKey = useOnKey();
  useNativeEvent(shortcutEvents, 'shortcutEvent', ({ character }) => onKey(character));
}
