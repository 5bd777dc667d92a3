import { useActiveBoardId, useCanvasFollowConfig, useFollowInfo } from '#core';
import { useIsActiveBoardEditable } from '../../../accessors';

/** Whether there is a board on which the user could use the toolbar. */
export function useIsToolbarUseful(): boolean {
  const boardId = useActiveBoardId();
  const isEditable = useIsActiveBoardEditable();
  const { canvasFollowLockScreen } = useCanvasFollowConfig();
  const { followGuestId } = useFollowInfo();
  const isLocked = canvasFollowLockScreen && Boolean(followGuestId);
  return !boardId || (isEditable && !isLocked);
}
