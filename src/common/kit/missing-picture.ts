import { useEffect, useState, useSyncExternalStore } from 'react';
import { Image } from 'react-native';
import { anotherTry, serviceSigns } from '#core';
import { whileWanted } from './while-wanted';

/** How often the service has come back after it was missed. */
const useServiceReturns = (): number =>
  useSyncExternalStore(serviceSigns.onReturn, () => serviceSigns.returns);

/** A picture that fails more often, while the service answers, isn't there. */
const MOST_TRIES = 5;
const untried = { attempt: '', failures: 0, isMissing: false };

/**
 * Whether the picture couldn't be loaded, and how to say so. One answer may have got lost, so that it is tried
 * a few times more behind what stands in its place; without a network, again once the service is back.
 */
export function useMissingPicture(
  uri = '',
): readonly [isMissing: boolean, noteMissing: () => void] {
  const returns = useServiceReturns();
  const attempt = `${returns} ${uri}`;
  const [last, setLast] = useState(untried);
  const { failures, isMissing } = last.attempt === attempt ? last : untried;

  useEffect(() => {
    if (!isMissing || failures >= MOST_TRIES) return;
    return whileWanted(async (isWanted) => {
      await anotherTry(failures);
      if (!isWanted()) return;
      const isThere = await Image.prefetch(uri).then(
        () => true,
        () => false,
      );
      if (!isWanted()) return;
      setLast({ attempt, failures: failures + (isThere ? 0 : 1), isMissing: !isThere });
    });
  }, [attempt, uri, failures, isMissing]);

  return [isMissing, () => setLast({ attempt, failures: failures + 1, isMissing: true })];
}
