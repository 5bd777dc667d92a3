import { useAreBoardsFromHere } from '#common/boards/are-boards-from-here';
import { AsyncStates, useBoardIds, useBoardsState } from '#core';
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
  const areFromHere = useAreBoardsFromHere();

  if (state === AsyncStates.DONE) {
    return isEmpty && isOutdated ? 'failed' : 'shown';
  }
  if (state === AsyncStates.IDLE) return activeChannelId ? 'failed' : 'loading';
  return !isEmpty && areFromHere ? 'shown' : 'loading';
}
