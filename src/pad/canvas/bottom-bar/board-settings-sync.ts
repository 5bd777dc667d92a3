import { useEffect, useRef } from 'react';
import { NetStatuses, useActiveBoardId } from '#core';
import { useNetStatus } from '../../accessors';
import { useRestoreLook, useSendUnsentLook } from '../../boards/settings/board-look';

/** The network may count as valid while the service can't be reached. */
const PAUSE = 30_000;

/**
 * What the user sets for the board while the service can't be reached is sent as soon as it can. Others
 * may have set something meanwhile, which stays unless the user has done so, too. Nothing else is sent:
 * the board may be an old copy.
 */
export function useBoardSettingsSync(): void {
  const boardId = useActiveBoardId();
  const isValid = useNetStatus().netStatus === NetStatuses.Valid;
  const sendUnsent = useSendUnsentLook();
  const restoreLook = useRestoreLook();

  const restored = useRef(new Set<string>());
  useEffect(() => {
    if (!boardId || restored.current.has(boardId)) return;
    restored.current.add(boardId);
    void restoreLook();
  }, [boardId, restoreLook]);

  useEffect(() => {
    if (!boardId || !isValid) return;
    sendUnsent();
    const timer = setInterval(sendUnsent, PAUSE);
    return () => clearInterval(timer);
  }, [boardId, isValid, sendUnsent]);
}
