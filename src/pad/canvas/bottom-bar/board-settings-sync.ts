import { useEffect, useEffectEvent, useRef } from 'react';
import { getApi, Log, makeReader, NetStatuses } from '#core';
import { useIsActiveBoardEditable, useNetStatus } from '../../accessors';
import { useRestoreLook, useSendUnsentLook } from '../../boards/settings/board-look';

const useSettings = makeReader(({ channel: { activeBoard } }) => {
  const { boardId, boardType, backgroundColor, backgroundGrid } = activeBoard;
  return { boardId, boardType, backgroundColor, backgroundGrid };
});

/** The network may count as valid while the service can't be reached. */
const PAUSE = 30_000;

/**
 * What the user sets for the board while the service can't be reached is sent as soon as it can. Others
 * may have set something meanwhile, which stays unless the user has done so, too.
 */
export function useBoardSettingsSync(): void {
  const settings = useSettings();
  const { boardId } = settings;
  const isValid = useNetStatus().netStatus === NetStatuses.Valid;
  const isEditable = useIsActiveBoardEditable();
  const sendUnsent = useSendUnsentLook();
  const restoreLook = useRestoreLook();
  const restored = useRef(new Set<string>());

  const start = useEffectEvent(async (isFirst: boolean) => {
    // Who may only look has set nothing, and would be refused.
    const isSent = isFirst && isValid && isEditable;
    if ((await restoreLook()) || !isSent) return;
    getApi()
      .updateBoard(settings)
      .catch((error) => Log.info('The settings of the board were not taken:', error));
  });

  useEffect(() => {
    if (!boardId || restored.current.has(boardId)) return;
    const isFirst = restored.current.size === 0;
    restored.current.add(boardId);
    void start(isFirst);
  }, [boardId]);

  useEffect(() => {
    if (!boardId || !isValid) return;
    sendUnsent();
    const timer = setInterval(sendUnsent, PAUSE);
    return () => clearInterval(timer);
  }, [boardId, isValid, sendUnsent]);
}
