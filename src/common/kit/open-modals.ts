/*
 * Counts the open modals for the whole app and tells React when the count changes. `useOpenModal`
 * adds one while its argument holds and takes it back in the effect's cleanup, on closing as on
 * unmounting.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { noteScreenChange } from './tap';

/**
 * A number, as modals can lie over each other: closing one of two leaves 1, still open.
 */
let count = 0;
const listeners = new Set<() => void>();

function change(difference: 1 | -1): void {
  count += difference;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Whether something is open that keeps what lies below out of reach. */
export const isModalOpen = (): boolean => count > 0;
export const useIsModalOpen = (): boolean => useSyncExternalStore(subscribe, isModalOpen);

export function useOpenModal(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    change(1);
    return () => {
      change(-1);
      noteScreenChange();
    };
  }, [isOpen]);
}
