/*
 * Draws a CanvasAction as a menu row from the same state as its button. A choice passes on the
 * true that running answers, and that is what closes the menu.
 */
import { DropdownItem } from '../../kit';
import { type CanvasAction, useCanvasActionState, useRunCanvasAction } from './canvas-action';

/** The row of an action in a menu, which it closes. */
export function CanvasActionItem({ action }: { action: CanvasAction }) {
  const { isOffered, isEnabled, isOn } = useCanvasActionState(action);
  const run = useRunCanvasAction();
  // Must stay below the hooks, whose order may not change between renders.
  if (!isOffered) return null;
  return (
    <DropdownItem
      id={action.testId}
      IconType={action.Icon}
      textLabel={action.getText()}
      helpInfo={action.getHelp?.()}
      isActive={isOn}
      isDisabled={!isEnabled}
      isDestructive={action.isDestructive}
      onChoose={() => run(action)}
    />
  );
}
