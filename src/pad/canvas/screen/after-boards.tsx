import { type ReactNode, startTransition, useEffect, useState } from 'react';
import { AsyncStates, makeReader } from '#core';

const useAreBoardsThere = makeReader(
  ({ channel }) =>
    channel.activeBoard.boardId !== '' ||
    channel.boardsState === AsyncStates.DONE ||
    channel.isListUnknown,
);

/**
 * Draws what is of use only with an open board. At the launch its many views would keep the list of
 * boards waiting, so they come after it, or as soon as a board is open.
 */
export function AfterBoards({ children }: { children: ReactNode }) {
  const areBoardsThere = useAreBoardsThere();
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    if (areBoardsThere) startTransition(() => setIsDue(true));
  }, [areBoardsThere]);
  return isDue && children;
}
