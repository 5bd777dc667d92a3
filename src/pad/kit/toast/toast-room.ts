import { useEffect, useSyncExternalStore } from 'react';

/** Points that something else takes up where toasts would begin. */
let taken = 0;
const listeners = new Set<() => void>();

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

export const useToastRoomTaken = () => useSyncExternalStore(subscribe, () => taken);

function take(points: number): void {
  taken = points;
  for (const listener of listeners) listener();
}

/** Keeps toasts, which have a window of their own, below what is that high under the top bar. */
export function useToastsBelow(height: number): void {
  useEffect(() => {
    take(height);
    return () => take(0);
  }, [height]);
}
