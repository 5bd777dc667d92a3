import { useState, useSyncExternalStore } from 'react';
import { serviceSigns } from '#core';

/** How often the service has come back after it was missed. */
export const useServiceReturns = (): number =>
  useSyncExternalStore(serviceSigns.onReturn, () => serviceSigns.returns);

/**
 * Whether the picture couldn't be loaded, and how to say so. Without a network it is only out of reach, so
 * that it is tried again once the service is back.
 */
export function useMissingPicture(
  uri = '',
): readonly [isMissing: boolean, noteMissing: () => void] {
  const returns = useServiceReturns();
  const [missing, setMissing] = useState('');
  const attempt = `${returns} ${uri}`;
  return [missing === attempt, () => setMissing(attempt)];
}
