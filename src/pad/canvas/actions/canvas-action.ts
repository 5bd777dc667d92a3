import { type AppState, makePerformer, makeReader, type Performing } from '#core';
import type { IconView } from '../../kit/icons';

/**
 * Something that can be done on the canvas or with the open board. It is written once and offered in
 * many places: bars, menus, the toolbar and the keyboard.
 */
export interface CanvasAction {
  readonly Icon: IconView;
  /** Tests of the running application find its control by this. */
  readonly testId: string;
  /** The key of a hardware keyboard that does it. */
  readonly shortcut?: string;
  readonly isDestructive?: boolean;
  getText(): string;
  /** Says more where there is room for it, as in menus. */
  getHelp?(): string;
  /** Whether it is there; left out, it always is. */
  isOffered?(state: AppState): boolean;
  /** Whether it can be done now; left out, it always can. */
  isEnabled?(state: AppState): boolean;
  /** Whether it is on, as the tool in the hand is. */
  isOn?(state: AppState): boolean;
  run(store: Performing): void;
}

/** How an action stands. A control draws again only when that changes. */
export const useCanvasActionState = makeReader((state, action: CanvasAction) => ({
  isOffered: action.isOffered?.(state) ?? true,
  isEnabled: action.isEnabled?.(state) ?? true,
  isOn: action.isOn?.(state) ?? false,
}));

/** The callback answers `true`, on which a menu closes. */
export const useRunCanvasAction = makePerformer((store, action: CanvasAction) => {
  action.run(store);
  return true;
});
