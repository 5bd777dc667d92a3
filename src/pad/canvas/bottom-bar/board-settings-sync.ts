import { useEffect, useEffectEvent, useRef } from 'react';
import { getApi, Log, makeReader, NetStatuses, useSendUnsentLook } from '#core';
import { useIsActiveBoardEditable, useNetStatus } from '../../accessors';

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
  const isStart = useRef(true);

  const sendAll = useEffectEvent(() => {
    // Who may only look has set nothing, and would be refused.
    if (!isEditable) return;
    getApi()
      .updateBoard(settings)
      .catch((error) => Log.info('The settings of the board were not taken:', error));
  });

  useEffect(() => {
    if (!boardId) return;
    if (isStart.current && isValid) sendAll();
    isStart.current = false;
    if (!isValid) return;
    sendUnsent();
    const timer = setInterval(sendUnsent, PAUSE);
    return () => clearInterval(timer);
  }, [boardId, isValid, sendUnsent]);
}
