import { useEffect, useEffectEvent, useRef } from 'react';
import { shallowEqual } from 'react-redux';
import { type BoardInfo, getApi, Log, makeReader, NetStatuses } from '#core';
import { useIsActiveBoardEditable, useNetStatus } from '../../accessors';

const useSettings = makeReader(({ channel: { activeBoard } }) => {
  const { boardId, boardType, backgroundColor, backgroundGrid } = activeBoard;
  return { boardId, boardType, backgroundColor, backgroundGrid };
});

type Settings = Pick<BoardInfo, 'boardId' | 'boardType' | 'backgroundColor' | 'backgroundGrid'>;

/**
 * What the user sets for the board while there is no network is sent as soon as there is one. Others
 * may have set something meanwhile, which stays unless the user has done so, too.
 */
export function useBoardSettingsSync(): void {
  const settings = useSettings();
  const { netStatus } = useNetStatus();
  const lastStatus = useRef<NetStatuses>(undefined);
  /** As they were with the network, or when the board was opened without one. */
  const former = useRef<Settings>(settings);
  const isEditable = useIsActiveBoardEditable();
  const send = useEffectEvent(() => {
    // Who may only look has set nothing, and would be refused.
    if (!isEditable) return;
    getApi()
      .updateBoard(settings)
      .catch((error) => Log.info('The settings of the board were not taken:', error));
  });
  useEffect(() => {
    if (!settings.boardId) return;
    const isValid = netStatus === NetStatuses.Valid;
    const isStart = lastStatus.current === undefined;
    const isBack = isValid && lastStatus.current !== NetStatuses.Valid;
    lastStatus.current = netStatus;

    const isOther = settings.boardId !== former.current.boardId;
    const isChanged = !isOther && !shallowEqual(settings, former.current);
    if (isValid || isOther) former.current = settings;
    if (isBack && (isStart || isChanged)) send();
  }, [netStatus, settings]);
}
