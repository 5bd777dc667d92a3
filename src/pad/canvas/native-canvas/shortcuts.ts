import { CanvasModes, EventBus, makePerformer } from '#core';
import { shortcutEvents } from '#native/events/shortcut';
import { PadEventNames } from '../../accessors';
import { useNativeEvent } from '../../kit';
import { type CanvasAction, toolActions } from '../actions';

const actionsByKey = new Map(
  Object.values<CanvasAction>(toolActions).map((action) => [action.shortcut, action]),
);
const SHAPES = 's';

const useOnKey = makePerformer((store, key: string) => {
  // Whoever places comments has the keyboard for their words.
  if (store.getState().quill.canvasMode === CanvasModes.COMMENT) return;
  if (key === SHAPES) EventBus.default.emit(PadEventNames.SHORTCUT_SHAPE_EVENT);
  actionsByKey.get(key)?.run(store);
});

/** Does what the keys of a hardware keyboard stand for. */
export function useShortcuts(): void {
  const onKey = useOnKey();
  useNativeEvent(shortcutEvents, 'shortcutEvent', ({ character }) => onKey(character));
}
