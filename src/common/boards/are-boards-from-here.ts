import { useEffect, useState } from 'react';
import {
  AsyncStates,
  useActiveChannelId,
  useActiveSource,
  useActiveTeamId,
  useBoardsState,
} from '#core';

/**
 * Whether the boards in the state are those of the place on the screen. Until newer ones arrive, the last ones
 * of the channel stay there, also when their user has gone to another team or source.
 */
export function useAreBoardsFromHere(): boolean {
  const channelId = useActiveChannelId();
  const state = useBoardsState();
  const place = `${useActiveSource()} ${useActiveTeamId()}`;
  const [loadedIn, setLoadedIn] = useState<ReadonlyMap<string, string>>(new Map());

  useEffect(() => {
    if (state !== AsyncStates.DONE) return;
    setLoadedIn((known) =>
      known.get(channelId) === place ? known : new Map(known).set(channelId, place),
    );
  }, [state, channelId, place]);

  return state !== AsyncStates.PENDING || loadedIn.get(channelId) === place;
}
