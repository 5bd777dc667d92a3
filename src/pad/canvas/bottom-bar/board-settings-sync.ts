import { useEffect, useRef } from 'react';
import { getApi, Log, NetStatuses } from '#core';
import { useActiveBoard, useNetStatus } from '../../accessors';

/** What was set for the board while there was no network is sent as soon as there is one. */
export function useBoardSettingsSync(): void {
  const { activeBoard } = useActiveBoard();
  const { netStatus } = useNetStatus();
  const lastStatus = useRef<NetStatuses>(undefined);
  useEffect(() => {
    const { boardId, boardType, backgroundColor, backgroundGrid } = activeBoard;
    if (!boardId) return;
    const isBack = netStatus === NetStatuses.Valid && lastStatus.current !== NetStatuses.Valid;
    lastStatus.current = netStatus;
    if (!isBack) return;
    getApi()
      .updateBoard({ boardId, boardType, backgroundColor, backgroundGrid })
      .catch((error) => Log.info('The settings of the board were not taken:', error));
  }, [netStatus, activeBoard]);
}
