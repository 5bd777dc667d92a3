import { CanvasModes, EventBus, makePerformer } from '#core';
import { shortcutEvents } from '#native/events/shortcut';
import { isDrawingAllowed, PadEventNames } from '../../accessors';
import { isModalOpen, useNativeEvent } from '../../kit';
import { type CanvasAction, toolActions } from '../actions';
import { isThreadOpen } from '../annotations';

const actionsByKey = new Map(
  Object.values<CanvasAction>(toolActions).map((action) => [action.shortcut, action]),
);
const SHAPES = 's';

const useOnKey = makePerformer((store, key: string) => {
  const state = store.getState();
  // Letters are for what lies over the canvas, and in the hand of who places or answers comments for their words.
  const isCommenting = state.quill.canvasMode === CanvasModes.COMMENT || isThreadOpen(state);
  if (isModalOpen() || state.ui.homeVisible || isCommenting || !isDrawingAllowed(state)) return;
  if (key === SHAPES) EventBus.default.emit(PadEventNames.SHORTCUT_SHAPE_EVENT);
  actionsByKey.get(key)?.run(store);
});

/** Does what the keys of a hardware keyboard stand for. */
export function useShortcuts(): void {
  const onKey = useOnKey();
  useNativeEvent(shortcutEvents, 'shortcutEvent', ({ character }) => onKey(character));
}
