import { useState } from 'react';
import { oneAtATime, type Starter } from '#core';

/** For work that several things start, such as a button and the return key, or that shows. */
export function useOneAtATime(): [start: Starter, isBusy: boolean] {
  const [isBusy, setBusy] = useState(false);
  const [start] = useState(() => oneAtATime(setBusy));
  return [start, isBusy];
}
