import { useEffect, useState } from 'react';
import { AsyncStates, useActiveSource, useActiveTeamId, useBoardIds, useBoardsState } from '#core';
import { useActiveChannelId } from '../../accessors';
import { useIsOutdated } from '../../data/data-center';

/**
 * How far the boards of the channel are there. Those that it showed last are shown while newer ones
 * are on their way, but never those of another team or source.
 */
export function useLoadingState(): 'loading' | 'shown' | 'failed' {
  const { activeChannelId } = useActiveChannelId();
  const state = useBoardsState();
  const isEmpty = useBoardIds().length === 0;
  const isOutdated = useIsOutdated(activeChannelId);
  const place = `${useActiveSource()} ${useActiveTeamId()}`;
  const [loadedIn, setLoadedIn] = useState<ReadonlyMap<string, string>>(new Map());

  useEffect(() => {
    if (state !== AsyncStates.DONE) return;
    setLoadedIn((known) =>
      known.get(activeChannelId) === place ? known : new Map(known).set(activeChannelId, place),
    );
  }, [state, activeChannelId, place]);

  if (state === AsyncStates.DONE) {
    return isEmpty && isOutdated ? 'failed' : 'shown';
  }
  if (state === AsyncStates.IDLE) return activeChannelId ? 'failed' : 'loading';
  return !isEmpty && loadedIn.get(activeChannelId) === place ? 'shown' : 'loading';
}
