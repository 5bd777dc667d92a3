import { useCanvasFollowConfig, useFollowInfo } from '#core';
import { useActiveBoard, useIsActiveBoardEditable } from '../../../accessors';

/** Whether there is a board on which the user could use the toolbar. */
export function useIsToolbarUseful(): boolean {
  const { boardId } = useActiveBoard().activeBoard;
  const isEditable = useIsActiveBoardEditable();
  const { canvasFollowLockScreen } = useCanvasFollowConfig();
  const { followGuestId } = useFollowInfo();
  const isLocked = canvasFollowLockScreen && Boolean(followGuestId);
  return !boardId || (isEditable && !isLocked);
}
