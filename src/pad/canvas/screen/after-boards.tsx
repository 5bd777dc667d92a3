import { type ReactNode, startTransition, useEffect, useState } from 'react';
import { AsyncStates, makeReader } from '#core';
import { useIsSessionSettled } from '../../accessors';

const useIsBoardOpen = makeReader(({ channel }) => channel.activeBoard.boardId !== '');

const useAreBoardsThere = makeReader(
  ({ channel }) => channel.boardsState === AsyncStates.DONE || channel.isListUnknown,
);

/**
 * Draws what is of use only with an open board. At the launch its many views would keep the list of
 * boards waiting, so they come once that can be seen, or as soon as a board is open.
 */
export function AfterBoards({ children }: { children: ReactNode }) {
  const isBoardOpen = useIsBoardOpen();
  const areBoardsThere = useAreBoardsThere();
  const isSplashLifted = useIsSessionSettled();
  const isWanted = isBoardOpen || (areBoardsThere && isSplashLifted);
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    if (isWanted) startTransition(() => setIsDue(true));
  }, [isWanted]);
  return isDue && children;
}
