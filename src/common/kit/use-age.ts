import { formatDistanceToNow } from 'date-fns/formatDistanceToNow';
import { useState } from 'react';
import { useInterval } from '#core';

const ageOf = (since: Date) => formatDistanceToNow(since, { addSuffix: true });

/** How long ago that was, in words that grow old with it. */
export function useAge(since: Date): string {
  const age = ageOf(since);
  // Only another text draws the view anew.
  const [, setShown] = useState(age);
  useInterval(() => setShown(ageOf(since)), 1000);
  return age;
}
