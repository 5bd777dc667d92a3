import { shallowEqual } from 'react-redux';
import { getAskedPlace, type Performing } from '#core';
import { canBeCopied } from '../../accessors';

/** The service copies what it has, and pictures may take their time to get there. */
export async function isReadyToCopy(
  { getState }: Performing,
  boardId: string,
  onWait?: () => void,
): Promise<boolean> {
  const before = getAskedPlace(getState());
  const isWhole = await canBeCopied(boardId, onWait);
  // The copy is for the place where the user was.
  return isWhole && shallowEqual(before, getAskedPlace(getState()));
}
